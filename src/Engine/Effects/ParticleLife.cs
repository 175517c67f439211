namespace Ironvale.Engine;

/// <summary>How particles change between birth (0) and end (1).</summary>
public sealed class ParticleLife
{
    public Gradient? Color;

    /// <summary>Multiply what they began with.</summary>
    public Curve? Size, Speed;

    /// <summary>Degrees a second.</summary>
    public ParticleValue Spin = 0;
}
