namespace Ironvale.Game;

/// <summary>The screen that shows what a battle brought.</summary>
public interface IBattleRewardsScreen
{
    void Initialize(ServerInterface.BattleRewards reply, BattleCargoState before);

    /// <summary>The stars would shine through popups.</summary>
    void ToggleStarsPanel(bool shown);
}
