/*
 * Paints the view in two bitmaps and returns it as a JPEG. The first, the land, receives the sky,
 * then the clouds and the hills. The second copies the land above the horizon and asks
 * EveningWater for each pixel below it, which needs the finished land to mirror. Read, Of and
 * Blots also serve the other painters, which share the horizon and the sun's place.
 */
using Ironvale.Engine;
using SkiaSharp;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Images.Evening;

/// <summary>What one sees from the pier on which Ironvale's crates land: the sun sinks behind a bay with a village on its hills.</summary>
internal static class EveningView
{
    /// <summary>The shader Brask/Evening shows this part of the view.</summary>
    public const int WIDTH = 2048, HEIGHT = 1112, HORIZON = 453;

    private const int QUALITY = 90;

    public static readonly SKPoint Sun = new(1233, 421);

    /// <summary>From the horizon up, and how high each begins.</summary>
    private static readonly (float Height, Vector3 Colour)[] s_Sky =
    [
        (0, Hex(0xFFD49A)), (.14f, Hex(0xFBB27E)), (.32f, Hex(0xE58C84)), (.55f, Hex(0xA9749C)), (.8f, Hex(0x6468A0)), (1.05f, Hex(0x3F5690)),
    ];

    public static byte[] Paint()
    {
        using var land = new SKBitmap(WIDTH, HEIGHT);
        Fill(land, static (x, y) => Sky(x, y));
        using (var canvas = new SKCanvas(land))
        {
            EveningClouds.Draw(canvas);
            EveningHills.Draw(canvas);
        }

        using var picture = new SKBitmap(WIDTH, HEIGHT);
        var water = new EveningWater(land);
        Fill(picture, (x, y) => y < HORIZON ? Read(land, x, y) : water.ColourAt(x, y));
        // Drawn on the picture and not on the land, so none of this appears in the water's mirror
        // image.
        using (var canvas = new SKCanvas(picture))
            EveningBoats.Draw(canvas);
        using SKData data = picture.Encode(SKEncodedImageFormat.Jpeg, QUALITY);
        return data.ToArray();
    }

    /// <summary>
    /// Coordinates beyond the edge give the nearest pixel, since the water's waves shift its reads
    /// past the sides.
    /// </summary>
    public static Vector3 Read(SKBitmap from, int x, int y)
    {
        SKColor colour = from.GetPixel(Math.Clamp(x, 0, WIDTH - 1), Math.Clamp(y, 0, HEIGHT - 1));
        return V(colour.Red, colour.Green, colour.Blue) / byte.MaxValue;
    }

    /// <summary>
    /// Colours may leave the range from 0 to 1 and are clamped, but alpha isn't: callers must keep
    /// it in range.
    /// </summary>
    public static SKColor Of(Vector3 colour, float alpha = 1)
    {
        Vector3 bytes = Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * byte.MaxValue;
        return new SKColor((byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)(alpha * byte.MaxValue));
    }

    /// <summary>Soft blots from 0 to 1, one for each unit.</summary>
    public static float Blots(float x, float y, int seed)
    {
        // Rounds down also below 0, where a plain cast would merge the cells on both sides of 0.
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(y);
        float right = Maths.Smooth(0, 1, x - column), down = Maths.Smooth(0, 1, y - row);
        float At(int i, int j) => Chance(column + i + 1000, row + j + 1000 + seed * 317);
        return float.Lerp(float.Lerp(At(0, 0), At(1, 0), right), float.Lerp(At(0, 1), At(1, 1), right), down);
    }

    private static Vector3 Sky(int x, int y)
    {
        float height = MathF.Max(HORIZON - y, 0) / (float)HORIZON + (Blots(x / 300f, y / 40f, 1) - .5f) * .05f;
        // The blots can push the height below 0, where the first step is already higher; the clamp
        // keeps a step below to mix from. A height of .2 lies a third of the way from .14 to .32.
        int next = Math.Clamp(Array.FindIndex(s_Sky, step => step.Height > height), 1, s_Sky.Length - 1);
        (float low, Vector3 below) = s_Sky[next - 1];
        Vector3 sky = Mix(below, s_Sky[next].Colour, Math.Clamp((height - low) / (s_Sky[next].Height - low), 0, 1));
        float distance = V((x - Sun.X) * .8f, y - Sun.Y, 0).Length();
        sky = Mix(sky, Hex(0xFFE3A6), .62f * MathF.Exp(-distance / 150));
        // The disc is full within 56 pixels and gone at 60. The water hides its lower part.
        return Mix(sky, Hex(0xFFF3CC), Maths.Smooth(60, 56, V(x - Sun.X, y - Sun.Y, 0).Length()));
    }

    private static void Fill(SKBitmap picture, Func<int, int, Vector3> colour)
    {
        var pixels = new SKColor[WIDTH * HEIGHT];
        // Rows run in parallel and each writes its own pixels, so the colour function must not
        // change shared state.
        Parallel.For(0, HEIGHT, y =>
        {
            for (int x = 0; x < WIDTH; x++)
                pixels[y * WIDTH + x] = Of(colour(x, y));
        });
        picture.Pixels = pixels;
    }
}
