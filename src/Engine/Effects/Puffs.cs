namespace Ironvale.Engine;

/// <summary>Draws the puffs of a cloud.</summary>
internal static class Puffs
{
    /// <summary>How much of great smoke is lost in front of a figure, which would cut a column in two.</summary>
    public const float GREAT_THINNED = .22f;

    /// <summary>The same for any other.</summary>
    public const float THINNED = .9f;

    /// <summary>Puffs of this size wear away only on the side where a figure is, in metres.</summary>
    private const float WIDE = 1.5f;

    /// <summary>How many cells wide puffs have in a row.</summary>
    private const int CELLS = 4;

    private static readonly ushort[] s_Single = MakeIndices(1), s_Grid = MakeIndices(CELLS);

    /// <param name="middle">Of the puff.</param>
    /// <param name="right">Of the screen, half a puff long.</param>
    /// <param name="up">Of the screen, half a puff long.</param>
    /// <param name="thinned">How much of it is lost in front of a figure.</param>
    public static void Add(Vector3 middle, Vector3 right, Vector3 up, in Particle particle, Color color, float thinned, in EffectStamp stamp)
    {
        (float sine, float cosine) = MathF.SinCos(float.DegreesToRadians(particle.Rotation));
        Vector3 across = right * cosine + up * sine, along = up * cosine - right * sine;

        // The chance alone has also chosen the colour.
        int form = (int)(particle.Chance * 61 * SmokePaint.FORMS) % SmokePaint.FORMS;
        Rect area = stamp.Part(new Rect(form / (float)SmokePaint.FORMS, 0, 1f / SmokePaint.FORMS, 1)).Area;
        int cells = thinned > 0 && across.Length() * 2 > WIDE ? CELLS : 1;
        Span<BatchVertex> corners = stackalloc BatchVertex[(CELLS + 1) * (CELLS + 1)];
        for (int y = 0, i = 0; y <= cells; y++)
        {
            for (int x = 0; x <= cells; x++, i++)
            {
                var share = new Vector2(x, y) / cells;
                Vector3 place = middle + across * (share.X * 2 - 1) + along * (share.Y * 2 - 1);
                float left = 1 - thinned * FigureSpace.At(cells == 1 ? middle : place);
                Vector2 uv = new Vector2(area.X, area.Y) + share * new Vector2(area.Width, area.Height);
                corners[i] = new BatchVertex(place, uv, (color with { A = color.A * left }).Packed, stamp.Values);
            }
        }

        Batch.Add(corners[..((cells + 1) * (cells + 1))], cells == 1 ? s_Single : s_Grid, null, stamp.Material);
    }

    private static ushort[] MakeIndices(int cells)
    {
        int row = cells + 1;
        return
        [
            .. Enumerable.Range(0, cells * cells).Select(cell => cell / cells * row + cell % cells)
                .SelectMany(corner => new[] { corner, corner + row, corner + row + 1, corner, corner + row + 1, corner + 1 })
                .Select(static index => (ushort)index),
        ];
    }
}
