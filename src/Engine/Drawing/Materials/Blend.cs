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

    /// <summary>Straight alpha, which leaves that of the target as it is.</summary>
    Veil,

    /// <summary>Adds the shader's first output to the target multiplied by its second one, so that whatever lies below shows through in full contrast.</summary>
    Glaze,
}
