namespace Ironvale.Game;

/// <summary>What offers, events and tasks ask about the player at hand.</summary>
public static partial class BraskUtil
{
    public static PlayerProgress GetPlayerProgress()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        return new PlayerProgress(wallet.GetPlayerFaction(), wallet.GetPlayerLevel(), wallet.GetPvPTier(), GetPlayerHQLevel());
    }

    /// <summary>What the player's level allows in battle; the opening battle shows him what the future holds.</summary>
    public static PlayerProgression? GetCurrentPlayerProgression()
    {
        const int SHOWN_LEVEL = 20;
        bool isShow = Features.Tutorial is { } tutorial && tutorial.InProgress(TutorialKey.BigBattle);
        return PlayerProgressionDB.Get(isShow ? SHOWN_LEVEL : PlayerWallet.Get()!.GetPlayerLevel());
    }

    /// <summary>Bars are never quite empty and never quite full, so that their ends are seen.</summary>
    public static float PercentToBarFill(float share) => Maths.Lerp(0.03f, 0.97f, Maths.Clamp01(share));
}
