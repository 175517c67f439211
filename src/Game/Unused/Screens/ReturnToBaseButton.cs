namespace Ironvale.Game;

/// <summary>Returns the player to the base from any screen.</summary>
/// <remarks>Unused: the HUD returns to the base itself.</remarks>
public sealed class ReturnToBaseButton : Behaviour, IPointerDown, IPointerUp
{
    public void PointerDown(PointerEvent pointer)
    {
    }

    public void PointerUp(PointerEvent pointer)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        Modes.Request(GameMode.Base);
    }
}
