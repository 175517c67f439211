/*
 * Draws each chosen model into a tile of its own and pastes the tiles into one PNG grid. Save
 * picks the recipes by name and has RenderModel run for them in parallel, so that method keeps all
 * its surfaces and painters local. Each tile shows the model on a floor made to fit it, over a
 * background gradient. One test of the name decides light, gradient and floor colour together.
 */
using Ironvale.Game;
using SkiaSharp;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>Renders a contact sheet of many models; their names and triangle counts are printed to the console.</summary>
public static class ModelSheet
{
    private const int WIDTH = 360, HEIGHT = 250;

    /// <summary>Draws every model whose name contains the text.</summary>
    /// <param name="areRuined">Draws what is left of these buildings once they are destroyed.</param>
    public static void Save(string text, string path, bool areRuined = false)
    {
        List<ModelRecipe> recipes = [.. ModelCatalogue.All.Where(r => r.Name.Contains(text, StringComparison.OrdinalIgnoreCase))];
        // Without this, no match would make the column count zero and the division for the rows
        // would fail.
        if (recipes.Count == 0)
            throw new ArgumentException($"No model's name contains \"{text}\"");

        // The tiles stay in catalogue order, but the console lines come in the order in which the
        // renders get there.
        SKImage[] images = [.. recipes.AsParallel().AsOrdered().Select(recipe => RenderModel(recipe, areRuined))];
        // Rounds the rows up: 9 models give 4 columns and (9 + 3) / 4 = 3 rows.
        int columns = Math.Min(4, recipes.Count), rows = (recipes.Count + columns - 1) / columns;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(columns * WIDTH, rows * HEIGHT));
        surface.Canvas.Clear(new SKColor(0x0C, 0x1A, 0x20));
        for (int i = 0; i < images.Length; i++)
            surface.Canvas.DrawImage(images[i], i % columns * WIDTH, i / columns * HEIGHT, new SKSamplingOptions());

        using SKData data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(path, data.ToArray());
    }

    private static SKImage RenderModel(ModelRecipe recipe, bool isRuined)
    {
        bool skarn = IsSkarn(recipe.Name);
        // A ruin is derived from the intact model, and replaces it for the framing, the floor and
        // the counts too.
        Model intact = ModelCatalogue.Make(recipe), model = isRuined ? DamagedModels.GetRuin(intact) : intact;
        // The model must come first, as the painter frames the first mesh; the floor may run out
        // of the picture.
        var painter = new ModelPainter([model.Whole, Floor(model.Whole.Bounds, skarn)], skarn ? Lighting.Dusk : Lighting.Day, aspect: (float)WIDTH / HEIGHT);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(WIDTH, HEIGHT));
        SKCanvas canvas = surface.Canvas;
        using var back = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, HEIGHT),
                skarn ? [new SKColor(0x30, 0x2E, 0x58), new SKColor(0x1C, 0x1A, 0x30)] : [new SKColor(0x2C, 0x83, 0x92), new SKColor(0x86, 0xBF, 0xAE)],
                SKShaderTileMode.Clamp),
        };
        // The two pixels left free at each edge let the sheet's dark colour through as a gap
        // between tiles.
        canvas.DrawRect(2, 2, WIDTH - 4, HEIGHT - 4, back);
        canvas.DrawImage(SKImage.FromBitmap(painter.Draw(WIDTH, HEIGHT)), 0, 0, new SKSamplingOptions());
        Console.WriteLine($"{recipe.Name}: {Triangles(model.Drawn)} triangles drawn, {Triangles(model.Whole)} in all");
        return surface.Snapshot();
    }

    private static int Triangles(Mesh mesh) => mesh.Triangles().Length / 3;

    /// <summary>
    /// Case matters here, unlike in the search of Save.
    /// </summary>
    private static bool IsSkarn(string name) =>
        name.StartsWith("SB", StringComparison.Ordinal) || name.StartsWith("SD", StringComparison.Ordinal) || name.Contains("Skarn");

    /// <summary>A piece of ground with a one-metre grid.</summary>
    private static Mesh Floor(Bounds around, bool skarn)
    {
        // At least .7 m wider than the model's longer side: 4.2 m gives 4 + 1 = 5 cells.
        int cells = (int)MathF.Ceiling(MathF.Max(around.Size.X, around.Size.Z) - .3f) + 1;
        var m = new MeshBuilder { PaintHeight = 0 };
        m.Prism(Outline.Rectangle(cells, cells, .3f), -.15f, -.01f, 0, skarn ? Hex(0x8A9B96) : Sand * 1.1f);
        for (int i = 1; i < cells; i++)
        {
            // Lines only between cells, not along the rim: 5 cells have them at -1.5, -.5, .5 and
            // 1.5.
            m.Box(i - cells / 2f, -.02f, 0, .03f, .015f, cells - .1f, White, 0);
            m.Box(0, -.02f, i - cells / 2f, cells - .1f, .015f, .03f, White, 0);
        }

        return ModelBaker.Bake("Floor", m, ModelFacing.Backward).Whole;
    }
}
