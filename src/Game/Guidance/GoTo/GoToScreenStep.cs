using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Opens the screen that a shortcut names, on the page that its second argument names.</summary>
public sealed class GoToScreenStep : OpenScreenStep
{
    public override void SetTutorialKey(TutorialKey key, TutorialChunkBase chunk)
    {
        base.SetTutorialKey(key, chunk);
        if (chunk is not GoToChunkBase shortcut)
            return;
        m_Screen = GoToChunkBase.Read<ScreenType>(shortcut.m_Arg1);
        if (m_Screen == ScreenType.PlayerProfileWithSettings)
            m_OpenProfileWithInventory = shortcut.m_Arg2.Contains("inv", StringComparison.OrdinalIgnoreCase);
        else if (m_Screen == ScreenType.Store)
            m_StorePageOption = GoToChunkBase.Read<StorePage>(shortcut.m_Arg2);
    }

    /// <summary>Opening the alliances grants a key, which completes the tip that leads there.</summary>
    protected override void OnStart()
    {
        if (m_Screen == ScreenType.AllianceUI)
            AllianceUIManager.OpenAllianceScreen();
        base.OnStart();
    }
}
