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
}
