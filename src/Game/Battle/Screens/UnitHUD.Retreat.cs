namespace Ironvale.Game.UI;

/// <summary>Retreating takes two presses: the first shows what would be lost, the second ends the battle.</summary>
public sealed partial class UnitHUD
{
    private bool m_IsRetreatAsked;

    [Authored] private RectTransform m_RetreatButton = null!;
    [Authored] private RectTransform m_RetreatPanel = null!;
    [Authored] private Text m_RetreatQuestion = null!;
    [Authored] private Image m_RetreatButtonImage = null!;
    [Authored] private Image m_RetreatIconImage = null!;
    [Authored] private Text m_VPLostText = null!;
    [Authored] private Sprite? m_RetreatLosingSprite;
    [Authored] private Sprite? m_RetreatWinningSprite;

    public void OnRetreatClicked()
    {
        if (m_IsRetreatAsked)
        {
            VictoryConditions.Get()?.Retreat();
            return;
        }

        APBasePanel.GetSelectedPanel()?.SetSelected(false);
        ShowRetreatCost();
        AskRetreat(true);

        // A double click must not answer the question it has just opened.
        GetCanvas().SuspendInput();
    }

    public void OnRetreatCancelled() => AskRetreat(false);

    private void InitializeRetreat()
    {
        m_VPLostText.Value = $"{-BattleInitData.Get().GetTrophiesOnLoss()}";
        m_RetreatIconImage.Sprite = SpriteLoader.TrophyIcon;
        m_RetreatPanel.Object.Active = false;

        // The tutorial would go on as if the battle had been won.
        m_RetreatButton.Object.Active = !TutorialManager.IsInTutorialBattle();
    }

    private void UpdateRetreat()
    {
        if (!m_IsRetreatAsked)
            return;
        ShowRetreatCost();
        if (Pointer.Down && !m_RetreatPanel.Contains(Pointer.Position) && !m_RetreatButton.Contains(Pointer.Position))
            AskRetreat(false);
    }

    private void AskRetreat(bool ask)
    {
        m_IsRetreatAsked = ask;
        UIZoopAnimation.StartZoop(m_RetreatPanel.Object, ask);
    }

    /// <summary>The battle goes on behind the question, so a star may be won while it is open.</summary>
    private void ShowRetreatCost()
    {
        bool isLosing = BattleStats.StarsEarned < 1;
        m_RetreatButtonImage.Sprite = isLosing ? m_RetreatLosingSprite : m_RetreatWinningSprite;
        m_RetreatIconImage.Object.Active = m_VPLostText.Object.Active = isLosing && BattleInitData.Get().GetTrophiesOnLoss() != 0;
        LocUtil.AssignText(m_RetreatQuestion, LocUtil.Localize(isLosing ? "Text_Battle_RetreatDefeat" : "Text_Battle_RetreatQuestion"));
    }
}
