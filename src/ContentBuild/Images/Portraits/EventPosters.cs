/*
 * Composes one PNG per poster scene. Find builds a version from the scene's colours, its scenery
 * and its actors with their models' versions, and leaves the work to a delegate that calls Paint.
 * Paint draws the sky, lays the models from PaintModels over it and fades the result; PaintModels
 * places each actor through Pose.
 */
using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Models.Events;
using Ironvale.ContentBuild.Packing;
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides the events' posters: a scene of models before a sky, fading out at the bottom where the title goes.</summary>
public sealed class EventPosters : IAssetSource
{
    /// <summary>Increment when the rendering changes, to invalidate the cache.</summary>
    private const int VERSION = 1;

    private const int WIDTH = 630, HEIGHT = 693;
    /// <summary>
    /// The fade starts at .76 of 693 pixels, about row 527.
    /// </summary>
    private const float PITCH = 17, HALF_WIDTH = 2.75f, MIDDLE = 1.35f, FADE_FROM = .76f;

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        // Loaded when Find is called, whereas the query below builds its versions on enumeration.
        // An actor whose model has no entry throws there.
        Dictionary<string, string> models = ModelVersions.Find(work);
        return
            from scene in PosterScenes.All
            let actors = string.Concat(scene.Actors.Select(actor => $"{actor} {models[actor.Model]}"))
            let version = $"{VERSION} {scene.Light} {scene.Sky} {ModelVersions.VersionOf(scene.Recipe)} {actors}"
            select new AssetFile("sprites/event_main_image", scene.Name + ".png", version, () => Paint(scene)) { Source = $"the poster {scene.Name}" };
    }

    private static byte[] Paint(PosterScene scene)
    {
        using var poster = new SKBitmap(WIDTH, HEIGHT);
        using var canvas = new SKCanvas(poster);
        using SKShader sky = SKShader.CreateRadialGradient(
            new SKPoint(WIDTH / 2f, HEIGHT * .42f), WIDTH * .7f, [new SKColor(scene.Light), new SKColor(scene.Sky)], SKShaderTileMode.Clamp);
        using SKShader fade = SKShader.CreateLinearGradient(
            new SKPoint(0, HEIGHT * FADE_FROM), new SKPoint(0, HEIGHT), [SKColors.White, SKColors.Transparent], SKShaderTileMode.Clamp);
        using SKBitmap models = PaintModels(scene);
        using SKImage image = SKImage.FromBitmap(models);
        using var paint = new SKPaint { Shader = sky };
        // The sky goes first, as the models are drawn over it and the fade must act on both.
        canvas.DrawPaint(paint);
        canvas.DrawImage(image, 0, 0, new SKSamplingOptions());
        (paint.Shader, paint.BlendMode) = (fade, SKBlendMode.DstIn);
        // DstIn multiplies what is already drawn by the alpha of the fade, so only its
        // transparency counts, not its white: full down to row 527, about half at row 610, nothing
        // at the lower edge.
        canvas.DrawPaint(paint);
        using SKData data = poster.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    private static SKBitmap PaintModels(PosterScene scene)
    {
        Vector3 centre = V(0, MIDDLE, 0), x = V(HALF_WIDTH, 0, 0), y = V(0, HALF_WIDTH * HEIGHT / WIDTH, 0);
        // Only marks the area to show, and has to be the first mesh. It reaches 2.75 to each side
        // and 2.75 * 693 / 630 = 3.025 up and down from the middle, so from -1.675 to 4.375 in
        // height.
        var frame = new Mesh { Vertices = [centre - x - y, centre + x - y, centre - x + y, centre + x + y] };
        frame.Upload();
        Lighting lighting = scene.IsSkarn ? Lighting.DuskPortrait : Lighting.DayPortrait;
        Mesh[] meshes = [frame, ModelCatalogue.Make(scene.Recipe).Whole, .. scene.Actors.Select(Pose)];
        // Without the cast, the integer division 630 / 693 would give an aspect of 0.
        return new ModelPainter(meshes, lighting, PITCH, 0, (float)WIDTH / HEIGHT).Draw(WIDTH, HEIGHT);
    }

    private static Mesh Pose(PosterScene.Actor actor)
    {
        Model model = ModelCatalogue.Make(ModelCatalogue.Find(actor.Model));
        Vector3 size = model.Whole.Bounds.Size;
        // Fits the longest side to the actor's size: a model of 1 by 4 by 2 with size 2 is scaled
        // by .5.
        float scale = actor.Size / MathF.Max(size.X, MathF.Max(size.Y, size.Z));

        // Baked scenery has its front towards -z.
        return ModelPoser.At(model, new AnimationClip { Length = 1 }, 0, Size(scale) * TurnY(actor.Yaw) * Move(actor.X, 0, -actor.Z));
    }
}
