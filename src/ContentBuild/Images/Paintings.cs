using Ironvale.ContentBuild.Models;
using Ironvale.ContentBuild.Models.Paintings;
using Ironvale.ContentBuild.Packing;
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Images;

/// <summary>Provides the pictures of the story and of the events: a scene of models before a sky.</summary>
public sealed class Paintings : IAssetSource
{
    /// <summary>Increment when the rendering changes, to invalidate the cache.</summary>
    private const int VERSION = 10;

    private const int QUALITY = 88;

    /// <summary>The blur behind a page, in pixels.</summary>
    private const float SOFTNESS = 2;

    /// <summary>How much the sea takes of the sky's light at the horizon, and of black at the lower edge.</summary>
    private const float MIRRORED = .5f, DEPTH = .25f;

    /// <summary>
    /// How far the horizon dissolves upwards and downwards, as shares of the height. Behind a page, its line would cut the screen below the title.
    /// </summary>
    private static readonly (float Above, float Below) s_Haze = (.02f, .07f), s_PageHaze = (.14f, .34f);

    /// <summary>Shares of the height at which a page's ground begins to sink into its dark colour, and has sunk: above the quay's edge.</summary>
    private const float SINKS_FROM = .44f, SUNK = .7f;

    /// <summary>How much of the lamps' glow doesn't reach over what is in front of them.</summary>
    private const byte COVERED = 225;

    /// <summary>How much of a page's ground takes the colour of its sky.</summary>
    private const byte TINT = 64;

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        Dictionary<string, string> models = ModelVersions.Find(work);
        return
            from painting in EventPaintings.All.Concat(StoryPaintings.All).Concat(PostPaintings.All).Concat(PagePaintings.All)
            let actors = string.Concat(painting.Actors.Select(actor => $"{actor} {models[actor.Model]} {PoseOf(painting, actor)?.GetVersion(content)}"))
            let colours = $"{painting.Light} {painting.Sky} {painting.Sea} {painting.Veil}"
            let version = $"{VERSION} {painting.Format} {colours} {ModelVersions.VersionOf(painting.Recipe)} {actors}{painting.Lamps?.Method.Name}"
            select new AssetFile(painting.Format.Bundle, painting.Name + (painting.Format.IsOpaque ? ".jpg" : ".png"), version, () => Paint(painting, content))
            {
                Source = $"the painting {painting.Name}",
            };
    }

    private static byte[] Paint(Painting painting, string content)
    {
        int width = painting.Format.Width;
        int height = painting.Format.Height;
        using var picture = new SKBitmap(width, height);
        using var canvas = new SKCanvas(picture);
        canvas.ClipRoundRect(new SKRoundRect(new SKRect(0, 0, width, height), painting.Format.Corner), antialias: true);
        using SKShader sky = SKShader.CreateRadialGradient(
            new SKPoint(width / 2f, height * .42f), width * .7f, [new SKColor(painting.Light), new SKColor(painting.Sky)], SKShaderTileMode.Clamp);
        Mesh[] actors = [.. painting.Actors.Select(actor => Pose(actor, PoseOf(painting, actor), content))];
        using SKBitmap models = PaintModels(painting, [ModelCatalogue.Make(painting.Recipe).Whole, .. actors]);
        using SKImage image = SKImage.FromBitmap(models);
        using var paint = new SKPaint { Shader = sky };
        canvas.DrawPaint(paint);
        if (painting.Sea != 0)
            PaintSea(canvas, painting);
        if (painting.Veil.Dark == 0)
            canvas.DrawImage(image, 0, 0, new SKSamplingOptions());
        else
            DrawVeiled(canvas, image, painting);
        if (painting.Lamps != null)
            DrawGlow(canvas, painting, painting.Lamps, actors);
        if (painting.Format.Fades)
            FadeOut(canvas, painting.Format);
        using SKData data = picture.Encode(painting.Format.IsOpaque ? SKEncodedImageFormat.Jpeg : SKEncodedImageFormat.Png, QUALITY);
        return data.ToArray();
    }

    /// <summary>Brightest at the horizon, where it mirrors the light of the sky.</summary>
    private static void PaintSea(SKCanvas canvas, Painting painting)
    {
        int width = painting.Format.Width;
        int height = painting.Format.Height;
        float horizon = height * ModelPainter.FindHorizon(painting.Format.Pitch);
        var sea = new SKColor(painting.Sea);
        using SKShader water = SKShader.CreateLinearGradient(
            new SKPoint(0, horizon), new SKPoint(0, height), [Mix(sea, new SKColor(painting.Light), MIRRORED), sea, Mix(sea, SKColors.Black, DEPTH)],
            [0, .3f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = water };
        (float above, float below) = painting.Veil.Dark == 0 ? s_Haze : s_PageHaze;
        using SKShader haze = SKShader.CreateLinearGradient(
            new SKPoint(0, horizon - (height * above)), new SKPoint(0, horizon + (height * below)), [SKColors.Transparent, SKColors.White],
            SKShaderTileMode.Clamp);
        using SKShader dissolved = SKShader.CreateCompose(haze, water, SKBlendMode.SrcIn);
        paint.Shader = dissolved;
        canvas.DrawPaint(paint);
    }

    private static SKColor Mix(SKColor from, SKColor to, float share) => new(
        (byte)float.Lerp(from.Red, to.Red, share), (byte)float.Lerp(from.Green, to.Green, share), (byte)float.Lerp(from.Blue, to.Blue, share));

    /// <summary>Out of focus, in little but the colour of the sky, darker towards the lower edge: the pages' own light falls from above.</summary>
    private static void DrawVeiled(SKCanvas canvas, SKImage models, Painting painting)
    {
        using var blur = SKImageFilter.CreateBlur(SOFTNESS, SOFTNESS);
        using var soft = new SKPaint { ImageFilter = blur };
        canvas.DrawImage(models, 0, 0, new SKSamplingOptions(), soft);
        using var tint = new SKPaint { Color = new SKColor(painting.Sky).WithAlpha(TINT), BlendMode = SKBlendMode.Color };
        canvas.DrawPaint(tint);
        using SKShader light = SKShader.CreateRadialGradient(
            new SKPoint(models.Width / 2f, 0), models.Width * .75f, [new SKColor(painting.Veil.Light), new SKColor(painting.Veil.Dark)],
            SKShaderTileMode.Clamp);
        using var veil = new SKPaint { Shader = light };
        canvas.DrawPaint(veil);
        SKColor deep = Mix(new SKColor(painting.Veil.Dark).WithAlpha(255), new SKColor(painting.Sea), DEPTH);
        using SKShader depth = SKShader.CreateLinearGradient(
            new SKPoint(0, models.Height * SINKS_FROM), new SKPoint(0, models.Height * SUNK), [deep.WithAlpha(0), deep], SKShaderTileMode.Clamp);
        veil.Shader = depth;
        canvas.DrawPaint(veil);
    }

    /// <summary>Blurred copies of the lamps alone, a narrow and a wide one, behind the actors.</summary>
    private static void DrawGlow(SKCanvas canvas, Painting painting, Action<MeshBuilder> lamps, Mesh[] actors)
    {
        using SKBitmap lit = PaintModels(painting, [ModelCatalogue.Make(painting.Recipe with { Name = painting.Name + "_Lamps", Build = lamps }).Whole]);
        using SKImage image = SKImage.FromBitmap(lit);
        using SKBitmap inFront = PaintModels(painting, actors);
        using SKImage cover = SKImage.FromBitmap(inFront);
        foreach (float share in (float[])[.018f, .05f])
        {
            using var blur = SKImageFilter.CreateBlur(lit.Width * share, lit.Width * share);
            using var soft = new SKPaint { ImageFilter = blur };
            using var light = new SKPaint { BlendMode = SKBlendMode.Screen };
            using var cut = new SKPaint { BlendMode = SKBlendMode.DstOut, Color = SKColors.White.WithAlpha(COVERED) };
            canvas.SaveLayer(light);
            canvas.DrawImage(image, 0, 0, new SKSamplingOptions(), soft);
            canvas.DrawImage(cover, 0, 0, new SKSamplingOptions(), cut);
            canvas.Restore();
        }
    }

    private static void FadeOut(SKCanvas canvas, PaintingFormat format)
    {
        using SKShader fade = SKShader.CreateLinearGradient(
            new SKPoint(0, format.Height * format.FadeFrom), new SKPoint(0, format.Height), [SKColors.White, SKColors.Transparent], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(paint);
    }

    private static SKBitmap PaintModels(Painting painting, Mesh[] models)
    {
        PaintingFormat format = painting.Format;
        Vector3 centre = V(0, format.Middle, 0), x = V(format.HalfWidth, 0, 0), y = V(0, format.HalfWidth * format.Height / format.Width, 0);
        var frame = new Mesh { Vertices = [centre - x - y, centre + x - y, centre - x + y, centre + x + y] };
        frame.Upload();
        Lighting lighting = painting.IsSkarn ? Lighting.DuskPortrait : Lighting.DayPortrait;
        return new ModelPainter([frame, .. models], lighting, format.Pitch, 0, (float)format.Width / format.Height).Draw(format.Width, format.Height);
    }

    private static CrewPose? PoseOf(Painting painting, Painting.Actor actor) => painting.IsGroup ? CrewPoses.GetGroup(actor.Card) : null;

    private static Mesh Pose(Painting.Actor actor, CrewPose? pose, string content)
    {
        ModelRecipe recipe = ModelCatalogue.Find(actor.Model) with { NeverTurns = false };
        Model model = ModelCatalogue.Make(recipe);
        Vector3 size = model.Whole.Bounds.Size;
        float scale = actor.Size / MathF.Max(size.X, MathF.Max(size.Y, size.Z));

        // Baked scenery has its front towards -z.
        Matrix4x4 place = Size(scale) * TurnY(actor.Yaw) * Move(actor.X, actor.Y, -actor.Z);
        return pose == null
            ? ModelPoser.At(model, new AnimationClip { Length = 1 }, 0, place)
            : ModelPoser.At(ModelCatalogue.Make(pose.Posture.Apply(recipe)), ClipSheet.Read(pose.GetClip(content)), 1, place);
    }
}
