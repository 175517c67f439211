namespace Ironvale.Game.UI;

/// <summary>Shows whose base it was, how much of it fell and how long that took.</summary>
public abstract class BattleStatsPanel : Behaviour
{
    [Authored] private Text m_PercentageDestroyed = null!;
    [Authored] private Text m_BattleDuration = null!;

    /// <summary>The name of the camp or of the rival.</summary>
    [Authored] private Text m_Place = null!;

    /// <summary>For an animation event or a control.</summary>
    public virtual void PopulateStats()
    {
        m_PercentageDestroyed.Value = $"{ObjectiveHUD.GetFullPercents(ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building))}%";
        m_BattleDuration.Value = $"{BattleStats.BattleDuration.Minutes:00}:{BattleStats.BattleDuration.Seconds:00}";
        m_Place.Value = BattleInitData.Get().GetTextName();
        foreach (Text text in new[] { m_PercentageDestroyed, m_BattleDuration, m_Place })
            text.Transform.Parent!.Object.Active = true;
    }
}
