namespace Ironvale.Engine;

/// <summary>How particles change over their lifetime, from 0 to 1.</summary>
public sealed class ParticleLife
{
    public Gradient? Color;

    /// <summary>Multipliers of the start values.</summary>
    public Curve? Size, Speed;

    /// <summary>Degrees per second that they go around the system's z axis.</summary>
    public Curve? Orbit;

    /// <summary>If set, they follow it and neither fall nor fly on.</summary>
    public ParticleRound? Round;

    /// <summary>Factors of the width and the height of that round.</summary>
    public Curve? Spread, Lift;

    /// <summary>Degrees per second.</summary>
    public ParticleValue Spin = 0;
}
