namespace Ironvale.Engine;

/// <summary>How particles change over their lifetime, from 0 to 1.</summary>
public sealed class ParticleLife
{
    public Gradient? Color;

    /// <summary>Multipliers of the start values.</summary>
    public Curve? Size, Speed;

    /// <summary>Degrees per second that they go around the system's z axis.</summary>
    public Curve? Orbit;

    /// <summary>Degrees per second.</summary>
    public ParticleValue Spin = 0;
}
