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

    /// <summary>Changes nothing but the depth.</summary>
    Keep,

    /// <summary>
    /// For what is drawn once more, over figures that are seen through it: about half of these shows, and all of their marks. Elsewhere nothing
    /// changes.
    /// </summary>
    Glass,
}
