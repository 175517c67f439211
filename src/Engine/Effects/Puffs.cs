namespace Ironvale.Engine;

/// <summary>
/// Draws the puffs of a cloud in layers, so that they become one shape: first the shaded sides of all, then their sunlit ones, which are smaller and lie
/// nearer to the light.
/// </summary>
internal static class Puffs
{
    /// <summary>How much of a puff is lost in front of a figure. A great column would be cut in two.</summary>
    private const float THINNED = .9f, GREAT_THINNED = .65f;

    /// <summary>The grain of a great column.</summary>
    private const float GREAT = 2;

    /// <summary>Where the light comes from on the screen, and the size and shift of the sunlit sides, as shares of a puff's.</summary>
    private const float SUN_RIGHT = -.66f, SUN_UP = .75f, LIT_SIZE = .72f, LIT_SHIFT = .22f;

    /// <param name="middle">Of the puff.</param>
    /// <param name="right">Of the screen, half a puff long.</param>
    /// <param name="up">Of the screen, half a puff long.</param>
    /// <param name="grain">The size of what the cloud tears into, in metres.</param>
    public static void Add(
        Vector3 middle, Vector3 right, Vector3 up, in Particle particle, Color color, float grain, bool isLit, bool makesWay, in EffectStamp stamp)
    {
        (float sine, float cosine) = MathF.SinCos(float.DegreesToRadians(particle.Rotation));
        if (isLit)
        {
            middle += (right * SUN_RIGHT + up * SUN_UP) * LIT_SHIFT;
            right *= LIT_SIZE;
            up *= LIT_SIZE;
        }

        Vector3 across = right * cosine + up * sine, along = up * cosine - right * sine;

        // The chance alone has also chosen the colour.
        int form = (int)(particle.Chance * 61 * SmokePaint.FORMS) % SmokePaint.FORMS;
        EffectStamp own = stamp.Part(new Rect(form / (float)SmokePaint.FORMS, 0, 1f / SmokePaint.FORMS, 1));
        var values = new Vector2(grain, stamp.Values.Y + (isLit ? 2 : 0));
        Batch.Add(
            [
                Corner(-1, -1, own.Area.X, own.Area.Y), Corner(-1, 1, own.Area.X, own.Area.Top),
                Corner(1, 1, own.Area.Right, own.Area.Top), Corner(1, -1, own.Area.Right, own.Area.Y),
                Corner(0, 0, own.Area.X + own.Area.Width / 2, own.Area.Y + own.Area.Height / 2),
            ],
            [0, 1, 4, 1, 2, 4, 2, 3, 4, 3, 0, 4],
            null,
            stamp.Material);

        BatchVertex Corner(int x, int y, float u, float v)
        {
            Vector3 place = middle + across * x + along * y;
            float left = makesWay ? 1 - (grain > GREAT ? GREAT_THINNED : THINNED) * FigureSpace.At(place) : 1;
            return new BatchVertex(place, new Vector2(u, v), (color with { A = color.A * left }).Packed, values);
        }
    }
}
