/*
 * Decides on opening whether there is still something to celebrate, and hands over to the matching
 * sub-popup. OnOpen checks the stored tier or the claimed level, not just the requested type, and
 * closes at once if nothing is left. Otherwise the sub-popup runs by itself and closes this screen
 * through CelebrationPopup.OnDespawned.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Hosts the celebration of a new player level or a new tier.</summary>
public sealed class PlayerProgressionPopup : DataScreen<PlayerProgressionPopupData>, IArrangesHud
{
    [Authored] public LevelUpPopup? LevelUpPopup { get; private set; }

    [Authored] public TierUpPopup? TierUpPopup { get; private set; }

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    public static PlayerProgressionPopup? Get() => ScreenManager.Get().GetScreen<PlayerProgressionPopup>(ScreenType.PlayerProgression);

    /// <summary>The sub-popups close it when their animation has ended.</summary>
    public override bool CanClose() => false;

    public Surroundings Arrange(Surroundings below) => Surroundings.Nothing;

    protected override void OnOpen()
    {
        LevelUpPopup!.Object.Active = TierUpPopup!.Object.Active = false;
        switch (ScreenData?.Type)
        {
            // The pattern copies the tier before the next line overwrites it. That reset makes a
            // second queued screen for the same tier fall through to the default case.
            case ProgressionType.TierUp when PlayerPreferences.UnlockedTier is > 0 and int tier:
                PlayerPreferences.UnlockedTier = -1;
                Celebrate(TierUpPopup.Object);
                TierUpPopup.Initialize(Wallet.GetPlayerFaction(), tier);
                break;
            case ProgressionType.LevelUp when Wallet.GetLastLevelClaimed() < Wallet.GetPlayerLevel():
                Celebrate(LevelUpPopup.Object);
                // Celebrates one level at a time, the lowest unclaimed first: with level 4 claimed
                // and level 7 reached, this shows 5. The claim follows when the sub-popup has
                // despawned.
                LevelUpPopup.Initialize(Wallet.GetPlayerFaction(), Wallet.GetLastLevelClaimed() + 1);
                break;
            default:
                // Several places queue this screen, so what it was queued for may have been celebrated already.
                Close(skipAnimation: true);
                break;
        }
    }

    protected override void OnClose()
    {
        foreach (SceneObject popup in (SceneObject[])[LevelUpPopup!.Object, TierUpPopup!.Object])
        {
            // At most one of them is active, and none if OnOpen found nothing to celebrate.
            if (popup.Active)
                UIZoopAnimation.StartZoop(popup, false);
        }
    }

    private static void Celebrate(SceneObject popup)
    {
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_PLAYER_LEVELUP);
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        UIZoopAnimation.StartZoop(popup, true);
    }
}
