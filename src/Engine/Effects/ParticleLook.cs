namespace Ironvale.Engine;

/// <summary>How particles are rendered.</summary>
public enum ParticleLook
{
    /// <summary>A quad that faces the camera.</summary>
    Billboard,

    /// <summary>Stretched along its velocity.</summary>
    Stretched,

    /// <summary>A stream of smoke as one body, from its source to its oldest particle.</summary>
    Column,

    /// <summary>Flat on the ground.</summary>
    Lying,

    /// <summary>A crisp ring on the ground; only its diameter grows, not its width.</summary>
    Ring,

    /// <summary>A ring of ornaments on the ground, which keep their size whatever its diameter.</summary>
    Border,

    /// <summary>The same ornaments, but upright; they rise, and sink again as the particle ages.</summary>
    Fence,

    /// <summary>Signs in a wide circle on the ground, upright for the player. They go around it as the particle turns.</summary>
    Signs,

    /// <summary>An opaque copy of a mesh, in its own colours.</summary>
    Mesh,
}
