namespace Ironvale.Game;

/// <summary>The current player's progress, as offers, events and tasks need it.</summary>
public static partial class BraskUtil
{
    public static PlayerProgress GetPlayerProgress()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        return new PlayerProgress(
            wallet.GetPlayerFaction(), wallet.GetPlayerLevel(), wallet.GetPvPTier(Faction.Brask), wallet.GetPvPTier(Faction.Skarn), GetPlayerHQLevel());
    }

    /// <summary>What the player's level allows in battle; the opening battle previews a higher level.</summary>
    public static PlayerProgression? GetCurrentPlayerProgression()
    {
        const int SHOWN_LEVEL = 20;
        bool isShow = TutorialManager.InProgress(TutorialKey.BigBattle);
        return PlayerProgressionDB.Get(isShow ? SHOWN_LEVEL : PlayerWallet.Get()!.GetPlayerLevel());
    }

    /// <summary>Bars are never completely empty or full, so that their ends stay visible.</summary>
    public static float PercentToBarFill(float share) => Maths.Lerp(0.03f, 0.97f, Maths.Clamp01(share));

    public static string GetNeedsHQText(int level) =>
        LocUtil.Localize("Text_STORE_NoBuild_HQLevel", level, GetOwnName("Text_BBUILD_HQ", "Text_SBUILD_HQ"));

    /// <summary>The name by which the player knows the radar from the base.</summary>
    public static string GetRadarName() => GetOwnName("Text_BBUILD_Radar", "Text_SBUILD_Radar");

    private static string GetOwnName(string braskKey, string skarnKey) =>
        LocUtil.Localize(PlayerWallet.Get()?.GetPlayerFaction() == Faction.Skarn ? skarnKey : braskKey);
}
