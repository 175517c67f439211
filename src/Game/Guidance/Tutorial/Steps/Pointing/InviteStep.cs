using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows where to go on, but locks nothing, so that there is time to look around first.</summary>
public sealed class InviteStep : TutorialStep
{
    public TutorialButton m_ButtonType;
    public TutorialInputPrompt m_PromptType;
    public TutorialConditions m_DoneWhen = new();

    private Button? m_Button;

    /// <summary>Takes the arrow back until the next update.</summary>
    public void Withdraw() => PointAt(null);

    protected override void OnUpdate()
    {
        if (m_DoneWhen.Evaluate())
            SetDone();
        else if (FindButton() is var button && button != m_Button)
            PointAt(button);
    }

    protected override void OnEnd() => TutorialInputBlocker.Get()?.Close();

    /// <summary>Null while something covers the button.</summary>
    private Button? FindButton() =>
        TutorialManager.Get() is { } manager && manager.IsTargetShown(m_ButtonType) && manager.GetTarget(m_ButtonType) is { } target && Focus.IsOnTop(target)
            ? target.Get<Button>()
            : null;

    private void PointAt(Button? button)
    {
        m_Button = button;
        TutorialInputBlocker blocker = TutorialInputBlocker.Get()!;
        if (button == null)
        {
            blocker.Close();
            return;
        }

        blocker.SetUp(button.Rect, m_PromptType, block: false);
        blocker.m_IsBlocking = false;
    }
}
