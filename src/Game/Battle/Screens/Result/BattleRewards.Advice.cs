namespace Ironvale.Game.UI;

/// <summary>Below a defeat: how much was missing for a star, and what would have helped.</summary>
public sealed partial class BattleRewards
{
    [Authored] private SceneObject m_AdvicePanel = null!;
    [Authored] private Text m_ShortfallText = null!;
    [Authored] private Text m_AdviceText = null!;

    private void ShowAdvice()
    {
        int destroyed = Maths.Round(ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building) * 100);
        m_ShortfallText.Value = LocUtil.Localize("Text_Defeat_Shortfall", destroyed, Maths.Round(DBManager.Tables.Globals.BaseDestructionPercent1 * 100));
        m_AdviceText.Value = BattleStats.Deadliest is { } enemy
            ? LocUtil.Localize("Text_Defeat_Deadliest", enemy.GetTextName())
            : LocUtil.Localize("Text_Defeat_LandFaster");
        PopIn(m_AdvicePanel);
    }
}
