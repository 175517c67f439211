namespace Ironvale.Engine;

/// <summary>Where a canvas is rendered.</summary>
public enum CanvasMode
{
    /// <summary>On top of all cameras.</summary>
    Overlay,

    /// <summary>In front of a camera, below all overlays. Its world x and y are pixels of the screen, too.</summary>
    Camera,

    /// <summary>In the scene, among the transparent objects.</summary>
    World,
}
