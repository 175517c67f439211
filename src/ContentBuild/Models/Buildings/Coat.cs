using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Replaces some paints in all their shades, which stay as far apart as they were.</summary>
/// <param name="Paints">The palette's colours of one hue.</param>
/// <param name="Dark">Replaces black.</param>
/// <param name="Light">Replaces the lightest of the paints.</param>
internal sealed record Coat(Vector3[] Paints, Vector3 Dark, Vector3 Light)
{
    /// <summary>How much lighter than <paramref name="Light"/> worn edges may be.</summary>
    private const float BRIGHTEST = 1.3f;

    private readonly Hues m_Hues = new(Paints);
    private readonly float m_Lightest = Paints.Max(static paint => paint.Length());

    public bool Covers(Vector3 colour) => m_Hues.Contain(colour);

    public Vector3 Apply(Vector3 colour) => Mix(Dark, Light, MathF.Min(colour.Length() / m_Lightest, BRIGHTEST));
}
