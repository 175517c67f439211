namespace Ironvale.Engine;

/// <summary>Where particles are emitted, and in which direction.</summary>
public enum ParticleShapeKind
{
    /// <summary>From a point, along +z.</summary>
    Point,

    /// <summary>From a disc, along +z and outwards.</summary>
    Cone,

    /// <summary>From inside a sphere, outwards.</summary>
    Sphere,

    /// <summary>From inside a box, along +z.</summary>
    Box,

    /// <summary>From a line on the x axis, along +z.</summary>
    Edge,

    /// <summary>On a circle around z, outwards.</summary>
    Ring,

    /// <summary>Spread over a circle around z, along +z.</summary>
    Crown,
}
