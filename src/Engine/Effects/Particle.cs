namespace Ironvale.Engine;

/// <summary>One particle on its way.</summary>
internal struct Particle
{
    public Vector3 Place, Velocity, Fallen;
    public float Age, Lifetime, Size, Rotation, Spin, Chance;
    public Color Color;

    public readonly float Share => Age / Lifetime;
}
