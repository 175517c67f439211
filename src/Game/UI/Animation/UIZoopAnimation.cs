namespace Ironvale.Game.UI;

/// <summary>Shows and hides panels.</summary>
public sealed class UIZoopAnimation : Behaviour
{
    /// <summary>The object is shown or hidden after the callback, unless that asked for something else.</summary>
    public static void StartZoop(SceneObject target, bool active, Action? onComplete = null)
    {
        if (active)
            target.Active = true;
        onComplete?.Invoke();
        if (!active)
            target.Active = false;
    }
}
