namespace Ironvale.Engine;

/// <summary>Where a canvas stands.</summary>
public enum CanvasMode
{
    /// <summary>On top of the whole picture.</summary>
    Overlay,

    /// <summary>In front of a camera, below all overlays. Its world x and y are pixels of the screen, too.</summary>
    Camera,

    /// <summary>In the scene, among the see-through things.</summary>
    World,
}
