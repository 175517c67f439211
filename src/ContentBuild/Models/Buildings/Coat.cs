using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Replaces some paints in all their shades, which stay as far apart as they were.</summary>
/// <param name="Paints">The palette's colours of one hue.</param>
/// <param name="Dark">Replaces black.</param>
/// <param name="Light">Replaces the lightest of the paints.</param>
internal sealed record Coat(Vector3[] Paints, Vector3 Dark, Vector3 Light)
{
    /// <summary>How far hues may differ; mixed paints lie between those of the palette.</summary>
    private const float SAME_HUE = .03f;

    private readonly Vector3[] m_Hues = [.. Paints.Select(Vector3.Normalize)];
    private readonly float m_Lightest = Paints.Max(static paint => paint.Length());

    public bool Covers(Vector3 colour)
    {
        Vector3 hue = Vector3.Normalize(colour);
        return m_Hues.Any(own => Vector3.Distance(own, hue) < SAME_HUE);
    }

    public Vector3 Apply(Vector3 colour) => Mix(Dark, Light, MathF.Min(colour.Length() / m_Lightest, 1.1f));
}
