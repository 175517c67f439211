namespace Ironvale.Game;

/// <summary>A corner of a ruin's face.</summary>
/// <param name="Openness">Fraction of the sky visible from it.</param>
/// <param name="Clarity">The share of its colours that time leaves it.</param>
/// <param name="Glow">Above 1 for embers.</param>
internal readonly record struct RuinCorner(Vector3 Place, Vector3 Paint, float Openness, Vector3 Normal = default, float Clarity = 0, float Glow = 0)
{
    public static RuinCorner Mix(RuinCorner a, RuinCorner b, float share) => new(
        Vector3.Lerp(a.Place, b.Place, share), Vector3.Lerp(a.Paint, b.Paint, share), float.Lerp(a.Openness, b.Openness, share), Clarity: a.Clarity);
}
