/*
 * Swaps the icon for a faction sprite on press and restores the remembered one on release or when
 * the pointer leaves.
 */
namespace Ironvale.Game;

/// <summary>Shows the highlighted icon of the player's faction while pressed.</summary>
/// <remarks>Unused: no screen carries it.</remarks>
public sealed class UIHightlightFaction : Behaviour, IPointerDown, IPointerUp, IPointerExit
{
    private Sprite? m_StartingSprite;

    [Authored] public Sprite? SkarnSprite { get; private set; }
    [Authored] public Sprite? BraskSprite { get; private set; }
    [Authored] public Image? Icon { get; private set; }

    public void PointerDown(PointerEvent pointer)
    {
        // Stored only while empty, so a second press without a release does not capture the
        // highlight.
        m_StartingSprite ??= Icon!.Sprite;
        // Without a wallet the comparison is false and BraskSprite is shown.
        Icon!.Sprite = PlayerWallet.Get()?.GetPlayerFaction() == Faction.Skarn ? SkarnSprite : BraskSprite;
    }

    public void PointerUp(PointerEvent pointer) => ShowUsual();

    public void PointerExit(PointerEvent pointer) => ShowUsual();

    private void ShowUsual()
    {
        if (m_StartingSprite != null)
            Icon!.Sprite = m_StartingSprite;
    }
}
