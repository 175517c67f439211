namespace Ironvale.Game.UI;

/// <summary>Shows how much of the base fell and how long the battle took.</summary>
public abstract class BattleStatsPanel : Behaviour
{
    [Authored] private Text m_PercentageDestroyed = null!;
    [Authored] private Text m_BattleDuration = null!;

    /// <summary>For an animation event or a control.</summary>
    public virtual void PopulateStats()
    {
        m_PercentageDestroyed.Value = $"{ObjectiveHUD.GetFullPercents(ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building))}%";
        m_BattleDuration.Value = $"{BattleStats.BattleDuration.Minutes:00}:{BattleStats.BattleDuration.Seconds:00}";
        m_PercentageDestroyed.Transform.Parent!.Object.Active = m_BattleDuration.Transform.Parent!.Object.Active = true;
    }
}
