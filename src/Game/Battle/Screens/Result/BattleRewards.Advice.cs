namespace Ironvale.Game.UI;

/// <summary>Why the battle ended early, or how much was missing for the next star, and what would have helped.</summary>
public sealed partial class BattleRewards
{
    [Authored] private SceneObject m_AdvicePanel = null!;
    [Authored] private Text m_ShortfallText = null!;
    [Authored] private Text m_AdviceText = null!;
    [Authored] private DefenderPortrait m_AdvicePortrait = null!;

    /// <summary>Who gives the advice: one of the crew who has been soaked, if there is one.</summary>
    [Authored] private Image m_AdviserImage = null!;

    /// <summary>Shows the way to the next star of a victory. A defeat has it in place of the stars.</summary>
    [Authored] private RectTransform m_Reach = null!;

    /// <summary>They end before that.</summary>
    [Authored] private RectTransform[] m_AdviceLines = [];

    /// <summary>After a triumph, a single line says who soaked the squads that have to rest.</summary>
    [Authored] private SceneObject m_RemarkPanel = null!;
    [Authored] private Text m_RemarkText = null!;
    [Authored] private DefenderPortrait m_RemarkPortrait = null!;

    /// <summary>They end above the advice or the remark, or reach down to the buttons.</summary>
    [Authored] private RectTransform m_Panels = null!;
    [Authored] private float m_HeightWithAdvice, m_HeightWithRemark, m_HeightWithoutAdvice;

    private static bool HasAdvice => BattleStats.StarsEarned < ALL_STARS;

    private static bool HasRemark => !HasAdvice && Culprit.Find() is { IsNotable: true };

    private static bool IsWipeOut => VictoryConditions.Get() is { Ending: BattleEnding.WipeOut };

    private void MakeRoomForAdvice() =>
        m_Panels.SetSize(Axis.Vertical, HasAdvice ? m_HeightWithAdvice : HasRemark ? m_HeightWithRemark : m_HeightWithoutAdvice);

    private void ShowRemark()
    {
        Culprit culprit = Culprit.Find()!;
        m_RemarkText.Value = culprit.Describe();
        m_RemarkPortrait.Show(culprit.Data);
        PopIn(m_RemarkPanel);
    }

    private void ShowAdvice()
    {
        m_ShortfallText.Value = IsWipeOut ? LocUtil.Localize("Text_Defeat_WipeOut") : DescribeShortfall();
        Culprit? culprit = Culprit.Find();
        m_AdviceText.Value = culprit?.Describe() ?? LocUtil.Localize("Text_Defeat_LandFaster");
        m_AdvicePortrait.Show(culprit?.Data);
        m_AdvicePortrait.Object.Active = culprit != null;
        if (GetFighters().Where(static unit => unit.GetData().m_Class != SoldierClass.Vehicle).MaxBy(static unit => unit.IsInjured()) is { } adviser)
            m_AdviserImage.Sprite = SpriteLoader.GetImage(adviser.GetCoreID());
        ShowReach();
        PopIn(m_AdvicePanel);
    }

    private void ShowReach()
    {
        if (m_Reach.Object.Active == IsVictory)
            return;
        m_Reach.Object.Active = IsVictory;
        float room = m_Reach.Size.X * m_Reach.LocalScale.X * (IsVictory ? -1 : 1);
        foreach (RectTransform line in m_AdviceLines)
        {
            line.SizeDelta += new Vector2(room, 0);
            line.AnchoredPosition += new Vector2(room / 2, 0);
        }
    }

    private static string DescribeShortfall()
    {
        DesignTables tables = DBManager.Tables;
        int destroyed = ObjectiveHUD.GetFullPercents(ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building));
        if (!BattleStats.IsStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction1))
            return LocUtil.Localize(IsVictory ? "Text_Battle_NextStar" : "Text_Defeat_Shortfall", destroyed, ToPercent(tables.Globals.BaseDestructionPercent1));
        return BattleStats.IsStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction2)
            ? LocUtil.Localize("Text_Battle_LastStar")
            : LocUtil.Localize("Text_Battle_NextStar", destroyed, ToPercent(tables.Globals.BaseDestructionPercent2));

        static int ToPercent(float share) => Maths.Round(share * 100);
    }
}
