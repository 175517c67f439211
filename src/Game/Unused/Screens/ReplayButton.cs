namespace Ironvale.Game.UI;

/// <summary>Starts the battle of the current set-up when it is pressed or released.</summary>
/// <remarks>Unused: battles start on the map, and replays with Ironvale.Game.ReplayButton.</remarks>
public sealed class ReplayButton : Behaviour, IPointerDown, IPointerUp
{
    public void PointerDown(PointerEvent pointer) => Modes.Request(GameMode.Battle);

    public void PointerUp(PointerEvent pointer) => Modes.Request(GameMode.Battle);
}
