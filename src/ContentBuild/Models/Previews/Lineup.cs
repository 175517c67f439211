using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>Renders many models side by side at their in-game size, from the front and from behind, to check that they can be told apart at a glance.</summary>
public static class Lineup
{
    private const int COLUMNS = 12, PIXELS_PER_METRE = 44;

    private static readonly AnimationClip s_Still = new() { Length = 1 };

    /// <param name="spacing">Metres from one to the next.</param>
    public static void Save(IReadOnlyList<string> models, string path, float spacing = 2.2f)
    {
        int rows = 2 * ((models.Count + COLUMNS - 1) / COLUMNS);
        float width = COLUMNS * spacing, depth = (rows + .6f) * spacing;
        var ground = new MeshBuilder { PaintHeight = 0 };
        ground.Prism(Outline.Rectangle(width, depth), -.1f, 0, 0, Hex(0x7B9A4B));
        IEnumerable<Mesh> all = models.AsParallel().AsOrdered().SelectMany((name, i) =>
        {
            Model model = ModelCatalogue.Make(ModelCatalogue.Find(name));
            return new[] { 0, 1 }.Select(back =>
            {
                Vector3 place = V((i % COLUMNS - (COLUMNS - 1) / 2f) * spacing, 0, ((rows - 1) / 2f - i / COLUMNS * 2 - back) * spacing);
                return ModelPoser.At(model, s_Still, 0, TurnY(160 + back * 180 + i * 67 % 40) * Move(place));
            });
        });
        int pixelsWide = (int)(width * PIXELS_PER_METRE), pixelsHigh = (int)(depth * PIXELS_PER_METRE * .85f);
        var painter = new ModelPainter(
            [ModelBaker.Bake("Ground", ground, ModelFacing.Backward).Whole, .. all], Lighting.Day, 50, 0, (float)pixelsWide / pixelsHigh);
        using SKData data = SKImage.FromBitmap(painter.Draw(pixelsWide, pixelsHigh)).Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(path, data.ToArray());
    }
}
