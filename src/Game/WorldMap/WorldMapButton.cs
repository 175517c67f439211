using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Leads from the base to the world map.</summary>
public static class WorldMapButton
{
    public static void ClickedMap()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        Modes.Request(GameMode.WorldMap);
    }

    /// <summary>Leaves all pages for the battles on the map.</summary>
    public static void GoToBattles()
    {
        ScreenManager.Get().UnwindStack();
        if (Modes.Current == GameMode.Base)
            ClickedMap();
    }
}
