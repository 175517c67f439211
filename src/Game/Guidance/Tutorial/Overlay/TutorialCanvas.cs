using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Base class of the canvases with which the tutorial talks to the player and steers their input.</summary>
public abstract class TutorialCanvas : SortCanvas
{
    /// <summary>After the camera, the layouts' owners and the chunk player, so that it shows this frame's state.</summary>
    public override int Order => 600;

    /// <summary>Converts screen pixels to canvas units, measured from the centre.</summary>
    protected Vector2 ScreenToCanvas(Vector2 point) => GetHighestCanvas().Rect.ToLocal(point) ?? point;
}
