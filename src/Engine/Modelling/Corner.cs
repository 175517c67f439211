namespace Ironvale.Engine;

/// <summary>One corner of a triangle under construction. Faces are flat, so corners are shared only inside a face.</summary>
public record struct Corner
{
    public Vector3 Position, Normal, Colour;

    /// <summary>0 = lit by the sun, above 0 = emissive.</summary>
    public float Glow;

    /// <summary>How far the wind moves this corner (plants, flags).</summary>
    public float Sway;

    /// <summary>
    /// How far it belongs to the clothes or paint that show the side of a unit: 0 = not at all, 1 = on enemies only,
    /// .9 = on both sides, less = to their darker parts, next to 0 = a head. On buildings it tells the material.
    /// </summary>
    public float Livery;

    /// <summary>Fraction of the sky visible from this corner (ambient occlusion).</summary>
    public float Openness;

    /// <summary>
    /// Stays as it is in simpler versions of the model for at least so many pixels per metre, and is missing in others; null where faces may merge.
    /// </summary>
    public float? KeptFrom;

    /// <summary>Index of the joint it is attached to.</summary>
    public int Joint;
}
