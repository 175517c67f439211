using System.Text.Json;
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>A picture of a model's movement: a row for each clip, its moments side by side.</summary>
public static class ClipSheet
{
    private const int MOMENTS = 8, CELL = 210;
    private const float FACING = 140;

    private static readonly JsonDocumentOptions s_Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public static void Save(string modelName, string path, params IReadOnlyList<string> clipFiles)
    {
        Model model = ModelCatalogue.Make(ModelCatalogue.Find(modelName));
        SKBitmap[] rows = [.. clipFiles.AsParallel().AsOrdered().Select(file => Row(model, Read(file)))];
        using SKSurface surface = SKSurface.Create(new SKImageInfo(MOMENTS * CELL, rows.Length * CELL));
        surface.Canvas.Clear(new SKColor(0x2C, 0x83, 0x92));
        for (int i = 0; i < rows.Length; i++)
            surface.Canvas.DrawImage(SKImage.FromBitmap(rows[i]), 0, i * CELL, new SKSamplingOptions());

        using SKData data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(path, data.ToArray());
    }

    private static AnimationClip Read(string file)
    {
        using JsonDocument text = JsonDocument.Parse(File.ReadAllText(file), s_Options);
        return ClipReader.Read(Path.GetFileNameWithoutExtension(file), text.RootElement);
    }

    private static SKBitmap Row(Model model, AnimationClip clip)
    {
        float width = MathF.Max(model.Whole.Bounds.Size.X, model.Whole.Bounds.Size.Z) * 1.15f;
        var ground = new MeshBuilder { PaintHeight = 0 };
        ground.Prism(Outline.Rectangle(width * MOMENTS, width * .9f), -.1f, 0, 0, Palette.Sand);
        IEnumerable<Mesh> moments = Enumerable.Range(0, MOMENTS).Select(i =>
            Posed.At(model, clip, i / (MOMENTS - 1f), TurnY(FACING) * Move((i - (MOMENTS - 1) / 2f) * width, 0, 0)));
        return new ModelPainter([ModelBaker.Bake("Ground", ground, ModelFacing.Backward).Whole, .. moments], Mood.Day, 25, 0, MOMENTS).Draw(MOMENTS * CELL, CELL);
    }
}
