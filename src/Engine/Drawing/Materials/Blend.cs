namespace Ironvale.Engine;

/// <summary>How new colours meet those that are there.</summary>
public enum Blend
{
    /// <summary>They replace them.</summary>
    None,

    /// <summary>By their opacity.</summary>
    Alpha,

    /// <summary>By their opacity, which has darkened them already: pictures that were drawn onto nothing.</summary>
    Over,

    /// <summary>They add their light, as much as they are opaque.</summary>
    Add,

    /// <summary>They darken or tint what is there.</summary>
    Multiply,
}
