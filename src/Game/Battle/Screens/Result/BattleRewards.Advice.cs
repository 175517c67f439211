namespace Ironvale.Game.UI;

/// <summary>Why the battle ended early, or how much a defeat lacked for a star, and what would have helped.</summary>
public sealed partial class BattleRewards
{
    [Authored] private SceneObject m_AdvicePanel = null!;
    [Authored] private Text m_ShortfallText = null!;
    [Authored] private Text m_AdviceText = null!;

    /// <summary>Who gives the advice: one of the crew who has been soaked, if there is one.</summary>
    [Authored] private Image m_AdviserImage = null!;

    /// <summary>They end above the advice, or reach down to the buttons.</summary>
    [Authored] private RectTransform m_Panels = null!;
    [Authored] private float m_HeightWithAdvice, m_HeightWithoutAdvice;

    private static bool HasAdvice => !IsVictory || IsWipeOut;

    private static bool IsWipeOut => VictoryConditions.Get() is { Ending: BattleEnding.WipeOut };

    private void MakeRoomForAdvice() => m_Panels.SetSize(Axis.Vertical, HasAdvice ? m_HeightWithAdvice : m_HeightWithoutAdvice);

    private void ShowAdvice()
    {
        m_ShortfallText.Value = IsWipeOut ? LocUtil.Localize("Text_Defeat_WipeOut") : DescribeShortfall();
        m_AdviceText.Value = BattleStats.Deadliest is { } enemy
            ? LocUtil.Localize("Text_Defeat_Deadliest", enemy.GetTextName())
            : LocUtil.Localize("Text_Defeat_LandFaster");
        if (GetFighters().Where(static unit => unit.GetData().m_Class != SoldierClass.Vehicle).MaxBy(static unit => unit.IsInjured()) is { } adviser)
            m_AdviserImage.Sprite = SpriteLoader.GetImage(adviser.GetCoreID());
        PopIn(m_AdvicePanel);
    }

    private static string DescribeShortfall()
    {
        int destroyed = ObjectiveHUD.GetFullPercents(ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building));
        return LocUtil.Localize("Text_Defeat_Shortfall", destroyed, Maths.Round(DBManager.Tables.Globals.BaseDestructionPercent1 * 100));
    }
}
