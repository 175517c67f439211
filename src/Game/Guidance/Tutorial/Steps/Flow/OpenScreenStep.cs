/*
 * Blocks input while a screen opens, and gives it back in OnEnd. A screen that this step opens is
 * also prepared according to its type; one that was already open is left as it is.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Opens a screen and ends once it is open.</summary>
public class OpenScreenStep : TutorialStep
{
    public ScreenType m_Screen;
    public StorePage m_StorePageOption;
    public bool m_OpenProfileWithInventory;

    /// <summary>Whether the first frame has passed.</summary>
    public bool m_FrameWait;

    protected override void OnStart()
    {
        base.OnStart();
        ScreenManager screens = ScreenManager.Get();
        TutorialInputBlocker.Get()!.BlockAll();
        if (!screens.ScreenExists(m_Screen))
            SetDone();
        if (!screens.IsScreenOpen(m_Screen))
            Fill(screens.OpenScreen(m_Screen));
    }

    protected override void OnUpdate()
    {
        // The first update can only set m_FrameWait, so the step waits for the second update at
        // the earliest, even if the screen is open at once.
        if (m_FrameWait && ScreenManager.Get().IsScreenOpen(m_Screen))
            SetDone();
        m_FrameWait = true;
    }

    protected override void OnEnd() => TutorialInputBlocker.Get()!.Close();

    private void Fill(Screen? screen)
    {
        // A null screen, a profile without the inventory flag and other screen types match no case
        // and need no preparation.
        switch (screen)
        {
            case StoreScreen store:
                store.Initialize("Tutorial_Step", m_StorePageOption, CurrencyType.None);
                break;
            case PlayerProfileScreen profile when m_OpenProfileWithInventory:
                profile.GoToInventory();
                break;
            case CratePanel crates:
                crates.Initialize();
                break;
        }
    }
}
