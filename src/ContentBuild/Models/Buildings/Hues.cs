namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Recognises some paints of the palette in all their shades.</summary>
internal sealed class Hues(params IEnumerable<Vector3> paints)
{
    /// <summary>How far hues may differ; mixed paints lie between those of the palette.</summary>
    private const float SAME_HUE = .03f;

    private readonly Vector3[] m_Hues = [.. paints.Select(Vector3.Normalize)];

    public bool Contain(Vector3 colour)
    {
        Vector3 hue = Vector3.Normalize(colour);
        return m_Hues.Any(own => Vector3.Distance(own, hue) < SAME_HUE);
    }
}
