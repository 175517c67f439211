namespace Ironvale.Engine;

/// <summary>As what particles are shown.</summary>
public enum ParticleLook
{
    /// <summary>Flat, always facing the viewer.</summary>
    Billboard,

    /// <summary>Drawn out along their way.</summary>
    Stretched,

    /// <summary>Flat on the ground.</summary>
    Lying,

    /// <summary>Solid: each is a copy of a mesh in its own colours.</summary>
    Mesh,
}
