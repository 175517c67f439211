namespace Ironvale.Game;

/// <summary>How much of an island is open for building.</summary>
public static class MapInfo
{
    /// <summary>0 for the first piece of land alone. In a battle it is the opponent's.</summary>
    public static int GetBuildAreaLevel() => GameFlowManager.InBattleOrReplay()
        ? Features.BattleSetup?.GetOpponentAreasUnlocked() ?? 0
        : PlayerWallet.Get()?.GetAreaUnlockLevel() ?? 0;
}
