/*
 * Resets the profile whenever it is enabled, so that it starts on the first tab with no building
 * selected and the faction popup hidden.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Switches between the tabs of the player's own profile.</summary>
public sealed class PlayerSettingsPanel : Behaviour
{
    [Authored] public TabButton[] Tabs { get; private set; } = [];
    [Authored] public SceneObject? ChangeFactionPopup { get; private set; }
    [Authored] public PvPInfo? PvPInfo { get; private set; }

    public void ButtonSelectTab(int tabIndex)
    {
        if (tabIndex >= 0 && tabIndex < Tabs.Length)
            Tabs[tabIndex].Select();
        else
            Log.Error("PlayerSettingsPanel.SelectTab: Tab index out of range.");
    }

    protected override void WhenEnabled()
    {
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        ChangeFactionPopup!.Active = false;
        ButtonSelectTab(0);
        // Runs on every enabling: PvPInfo builds its panels once, then only refreshes them and
        // scrolls again.
        PvPInfo!.Initialize();
    }
}
