using System.Text.Json;
using Ironvale.Game;
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>Renders contact sheets of a model's animations.</summary>
public static class ClipSheet
{
    private const int MOMENTS = 8, CELL = 210;
    private const float FACING = 140;

    private const int SIDES = 8;

    private static readonly JsonDocumentOptions s_Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>One row of frames for each clip.</summary>
    public static void Save(string modelName, string path, params IReadOnlyList<string> clipFiles)
    {
        AnimationClip[] clips = [.. clipFiles.Select(Read)];
        Save(modelName, path, clips.Length, 25, 0, (model, row, share) => ModelPoser.At(model, clips[row], share, TurnY(FACING)));
    }

    /// <summary>One row of frames for each of eight directions, as seen in battles.</summary>
    public static void SaveAround(string modelName, string path, string clipFile)
    {
        AnimationClip clip = Read(clipFile);
        Save(modelName, path, SIDES, GameView.PITCH, GameView.HEADING,
            (model, row, share) => ModelPoser.InBattle(model, clip, share, ViewerPose.Away + row * MathF.Tau / SIDES, fights: true));
    }

    private static void Save(string modelName, string path, int rows, float pitch, float yaw, Func<Model, int, float, Mesh> pose)
    {
        Model model = ModelCatalogue.Make(ModelCatalogue.Find(modelName));
        Mesh[] still = [Frame(model.Whole.Bounds), Ground(model.Whole.Bounds)];
        SKBitmap[] moments = [.. Enumerable.Range(0, rows * MOMENTS).AsParallel().AsOrdered().Select(i =>
        {
            Mesh figure = pose(model, i / MOMENTS, i % MOMENTS / (MOMENTS - 1f));
            return new ModelPainter([.. still, figure], Lighting.Day, pitch, yaw, 1).Draw(CELL, CELL);
        })];
        using SKSurface surface = SKSurface.Create(new SKImageInfo(MOMENTS * CELL, rows * CELL));
        surface.Canvas.Clear(new SKColor(0x2C, 0x83, 0x92));
        for (int i = 0; i < moments.Length; i++)
            surface.Canvas.DrawImage(SKImage.FromBitmap(moments[i]), i % MOMENTS * CELL, i / MOMENTS * CELL, new SKSamplingOptions());

        using SKData data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(path, data.ToArray());
    }

    public static AnimationClip Read(string file)
    {
        using JsonDocument text = JsonDocument.Parse(File.ReadAllText(file), s_Options);
        return ClipReader.Read(Path.GetFileNameWithoutExtension(file), text.RootElement);
    }

    /// <summary>A mesh of vertices only that sets the framing: a margin around the model, more of it above.</summary>
    private static Mesh Frame(Bounds model)
    {
        float reach = Reach(model), top = model.Size.Y * 1.12f;
        var mesh = new Mesh { Vertices = [V(-reach, 0, 0), V(reach, 0, 0), V(0, 0, -reach), V(0, top, 0)] };
        mesh.Upload();
        return mesh;
    }

    private static Mesh Ground(Bounds model)
    {
        var ground = new MeshBuilder { PaintHeight = 0 };
        ground.Prism(Outline.Polygon(24, Reach(model)), -.05f, 0, 0, Palette.Sand);
        return ModelBaker.Bake("Ground", ground, ModelFacing.Backward).Whole;
    }

    private static float Reach(Bounds model) => MathF.Max(model.Size.X, model.Size.Z) * .62f;
}
