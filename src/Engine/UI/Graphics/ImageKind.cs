namespace Ironvale.Engine;

/// <summary>How a sprite fills the rectangle of an image.</summary>
public enum ImageKind
{
    /// <summary>Stretched.</summary>
    Simple,

    /// <summary>Its edges keep their size, the middle is stretched.</summary>
    Sliced,

    /// <summary>Repeated in its own size.</summary>
    Tiled,

    /// <summary>Only a share of it is shown.</summary>
    Filled,

    /// <summary>Keeps its proportions and leaves nothing free; what stands over is cut off.</summary>
    Cropped,
}
