namespace Ironvale.Game;

/// <summary>What the player's level allows in battle, and its bars.</summary>
public static partial class BraskUtil
{
    /// <summary>What the player's level allows in battle; the opening battle previews a higher level.</summary>
    public static PlayerProgression? GetCurrentPlayerProgression()
    {
        const int SHOWN_LEVEL = 20;
        bool isShow = TutorialManager.InProgress(TutorialKey.BigBattle);
        return PlayerProgressionDB.Get(isShow ? SHOWN_LEVEL : PlayerWallet.Get()!.GetPlayerLevel());
    }

    /// <summary>Bars are never completely empty or full, so that their ends stay visible.</summary>
    public static float PercentToBarFill(float share) => Maths.Lerp(0.03f, 0.97f, Maths.Clamp01(share));
}
