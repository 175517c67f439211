/*
 * Plays the generic button sound and switches the game to base mode when the press is released,
 * not when it begins.
 */
namespace Ironvale.Game;

/// <summary>Brings the player home, wherever it stands.</summary>
public sealed class ReturnToBaseButton : Behaviour, IPointerDown, IPointerUp
{
    public void PointerDown(PointerEvent pointer)
    {
    }

    public void PointerUp(PointerEvent pointer)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        GameFlowManager.SetGameMode(GameMode.Base);
    }
}
