using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Waits until the player has left every page, with an arrow at the way back. Everything else stays usable, so there is time to look around.</summary>
public sealed class ReturnStep : TutorialStep
{
    private Button? m_Button;

    protected override void OnUpdate()
    {
        if (!UI.Util.IsAnyMenuOpenOrQueued())
            SetDone();
        else if (FindButton() is { } button && button != m_Button)
            PointAt(button);
    }

    protected override void OnEnd() => TutorialInputBlocker.Get()!.Close();

    private static Button? FindButton() =>
        TutorialManager.Get() is { } manager && manager.IsTargetShown(TutorialButton.Back) ? manager.GetTarget(TutorialButton.Back)!.Get<Button>() : null;

    private void PointAt(Button button)
    {
        m_Button = button;
        TutorialInputBlocker blocker = TutorialInputBlocker.Get()!;
        blocker.SetUp(button.Rect, TutorialInputPrompt.UpArrow, block: false);
        blocker.m_IsBlocking = false;
    }
}
