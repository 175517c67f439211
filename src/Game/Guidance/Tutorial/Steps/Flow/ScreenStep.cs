using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Opens a screen and waits until the player closes it.</summary>
public sealed class ScreenStep : TutorialStep
{
    public ScreenType m_Screen;

    protected override void OnStart()
    {
        base.OnStart();
        ScreenManager.Get().OpenScreen(m_Screen);
    }

    protected override void OnUpdate()
    {
        if (ScreenManager.Get().GetScreen(m_Screen) is not { } screen || !(screen.IsOpen() || screen.IsWaitingToOpen()))
            SetDone();
    }
}
