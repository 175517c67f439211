namespace Ironvale.Game;

/// <summary>A corner of a ruin's face.</summary>
/// <param name="Openness">Fraction of the sky visible from it.</param>
/// <param name="Clarity">The share of its colours that time leaves it.</param>
/// <param name="Glow">Above 1 for embers.</param>
internal readonly record struct RuinCorner(Vector3 Place, Vector3 Paint, float Openness, Vector3 Normal = default, float Clarity = 0, float Glow = 0)
{
    public static RuinCorner Mix(RuinCorner a, RuinCorner b, float share) => new(
        Vector3.Lerp(a.Place, b.Place, share), Vector3.Lerp(a.Paint, b.Paint, share), float.Lerp(a.Openness, b.Openness, share), Clarity: a.Clarity);

    /// <summary>Returns a face in broken masonry.</summary>
    /// <param name="seenFrom">A direction in which it looks.</param>
    public static RuinCorner[] Face(Vector3 a, Vector3 b, Vector3 c, Vector3 seenFrom, Vector3 paintA, Vector3 paintB, Vector3 paintC)
    {
        const float OPEN = .9f;
        RuinCorner first = new(a, paintA, OPEN), second = new(b, paintB, OPEN), third = new(c, paintC, OPEN);
        return Vector3.Dot(Vector3.Cross(b - a, c - a), seenFrom) > 0 ? [first, second, third] : [first, third, second];
    }
}
