namespace Ironvale.Engine;

/// <summary>How a sprite fills the rectangle of an image.</summary>
public enum ImageKind
{
    /// <summary>Stretched.</summary>
    Simple,

    /// <summary>The borders keep their size and the centre is stretched.</summary>
    Sliced,

    /// <summary>Repeated at its native size.</summary>
    Tiled,

    /// <summary>Only a fraction of it is shown.</summary>
    Filled,

    /// <summary>Keeps its aspect ratio and covers the rectangle; the overflow is cut off.</summary>
    Cropped,
}
