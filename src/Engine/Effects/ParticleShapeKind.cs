namespace Ironvale.Engine;

/// <summary>Where particles are born, and which way they fly.</summary>
public enum ParticleShapeKind
{
    /// <summary>In one point, along +z.</summary>
    Point,

    /// <summary>On a disc, along +z and outwards.</summary>
    Cone,

    /// <summary>In a ball, outwards.</summary>
    Sphere,

    /// <summary>In a box, along +z.</summary>
    Box,

    /// <summary>On a line along x, along +z.</summary>
    Edge,
}
