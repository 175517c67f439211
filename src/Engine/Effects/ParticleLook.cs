namespace Ironvale.Engine;

/// <summary>How particles are rendered.</summary>
public enum ParticleLook
{
    /// <summary>A quad that faces the camera.</summary>
    Billboard,

    /// <summary>Stretched along its velocity.</summary>
    Stretched,

    /// <summary>Quads that face the camera, for a stream of smoke whose puffs stay together from its source to the oldest one.</summary>
    Column,

    /// <summary>Flat on the ground.</summary>
    Lying,

    /// <summary>Flat on the plane of its object's x and y axes, such as a wall.</summary>
    Print,

    /// <summary>A crisp ring on the ground; only its diameter grows, not its width.</summary>
    Ring,

    /// <summary>A ring of ornaments on the ground, which keep their size whatever its diameter.</summary>
    Border,

    /// <summary>An opaque copy of a mesh, in its own colours.</summary>
    Mesh,
}
