namespace Ironvale.Engine;

/// <summary>The state of one live particle.</summary>
internal struct Particle
{
    public Vector3 Place, Velocity, Fallen;
    public float Floor, Age, Lifetime, Size, Rotation, Spin, Chance;

    /// <summary>Seconds of its round, which goes on while its age is held.</summary>
    public float OnRound;

    /// <summary>How many the system had emitted before.</summary>
    public int Number;

    /// <summary>The share of a puff that is gone because nothing joins it to its source any more.</summary>
    public float Lost;
    public Color Color;

    public readonly float Share => Age / Lifetime;
}
