using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The leading track shows everything, the others a line.</summary>
public sealed partial class EventHubProgressionComponentWidget
{
    [Authored] private SceneObject m_LeadGroup = null!;
    [Authored] private SceneObject m_LineGroup = null!;
    [Authored] private LayoutEntry m_Size = null!;
    [Authored] private float m_LeadHeight;

    /// <summary>The height of the line that narrow windows add below the title.</summary>
    [Authored] private float m_NarrowExtra;
    [Authored] private EventNextReward[] m_NextRewards = [];

    private float m_LineHeight;

    public override void Lead(bool leads)
    {
        if (m_LineHeight == 0)
            m_LineHeight = m_Size.Preferred.Y;
        m_LeadGroup.Active = leads;
        FitHeight();
        ShowLine();
    }

    protected override void AfterFrame() => FitHeight();

    private void FitHeight()
    {
        float height = (m_LeadGroup.Active ? m_LeadHeight : m_LineHeight) + (NarrowPlace.IsNeeded((RectTransform)Transform) ? m_NarrowExtra : 0);
        if (m_Size.Preferred.Y != height)
            m_Size.Preferred = new Vector2(0, height);
    }

    /// <summary>A track that only the other side can advance says so in place of its next reward.</summary>
    private void ShowLine() => m_LineGroup.Active = !m_LeadGroup.Active && !m_OtherFactionText.Object.Active;

    private void OnPanelClicked()
    {
        if (m_LeadGroup.Active)
            ScreenManager.Get().OpenScreen<EventProgressionScreen>(ScreenType.EventProgression)?.Setup(m_ProgressionComponent);
        else
            EventHubScreen.Get()?.ChooseLeader(this);
    }
}
