namespace Ironvale.Game;

/// <summary>The screen that shows what a battle brought.</summary>
public interface IBattleRewardsScreen
{
    void Initialize(ServerInterface.BattleRewards reply, BattleCargoState before);
}
