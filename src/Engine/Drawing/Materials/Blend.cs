namespace Ironvale.Engine;

/// <summary>How a shader's output is blended with the target.</summary>
public enum Blend
{
    /// <summary>Opaque.</summary>
    None,

    /// <summary>Straight alpha.</summary>
    Alpha,

    /// <summary>Premultiplied alpha, for textures rendered onto a transparent background.</summary>
    Over,

    /// <summary>Additive, weighted by alpha.</summary>
    Add,

    /// <summary>Darkens or tints the target.</summary>
    Multiply,

    /// <summary>Writes nothing but depth.</summary>
    Depth,

    /// <summary>Straight alpha that leaves the marks of figures as they are.</summary>
    Veil,
}
