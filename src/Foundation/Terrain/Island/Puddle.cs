namespace Ironvale.Game.Island;

/// <summary>An ellipse with a few bays.</summary>
/// <param name="Turn">Where its bays are, in radians.</param>
internal readonly record struct Puddle(Vector2 Middle, Vector2 Radii, float Turn)
{
    /// <summary>The most by which bays widen the ellipse.</summary>
    public const float WIDEST = 1.34f;

    /// <summary>Roughly the metres to the edge, negative outside.</summary>
    public float FromRim(Vector2 place)
    {
        Vector2 way = place - Middle, share = way / Radii;
        float angle = MathF.Atan2(share.Y, share.X), length = MathF.Max(share.Length(), .01f);
        float rim = 1 + .17f * MathF.Sin(angle * 2 + Turn) + .11f * MathF.Sin(angle * 3 - Turn * 2) + .06f * MathF.Sin(angle * 5 + Turn * 3);
        return (rim - length) * MathF.Max(way.Length() / length, MathF.Min(Radii.X, Radii.Y) * .5f);
    }
}
