namespace Ironvale.Game;

/// <summary>Moves the plates of markers sideways until none covers another. They lie in lanes between the rows of buildings.</summary>
public static class MarkerSpacing
{
    private const int PASSES = 12;

    /// <param name="still">The index of the plate that stays where it is, or -1.</param>
    /// <param name="gap">Between two plates.</param>
    public static void Spread(Span<Rect> plates, int still, float gap)
    {
        bool isCrowded = true;
        for (int pass = 0; pass < PASSES && isCrowded; pass++)
        {
            isCrowded = false;
            for (int i = 0; i < plates.Length; i++)
            {
                for (int other = 0; other < i; other++)
                    isCrowded |= Part(ref plates[i], ref plates[other], i == still ? 0 : other == still ? 1 : .5f, gap);
            }
        }
    }

    /// <param name="share">How much of the way the first one goes.</param>
    /// <returns>False if they were already apart.</returns>
    private static bool Part(ref Rect first, ref Rect second, float share, float gap)
    {
        float apart = first.Center.X - second.Center.X, missing = (first.Width + second.Width) / 2 + gap - MathF.Abs(apart);
        if (missing <= 0 || first.Y >= second.Top || second.Y >= first.Top)
            return false;
        float way = apart < 0 ? -missing : missing;
        first = first with { X = first.X + way * share };
        second = second with { X = second.X - way * (1 - share) };
        return true;
    }
}
