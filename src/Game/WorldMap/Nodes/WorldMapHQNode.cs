namespace Ironvale.Game;

/// <summary>The player's own headquarters.</summary>
public sealed class WorldMapHQNode(string name, int radarLevel) : WorldMapItem(name)
{
    public int GetRadarLevel() => radarLevel;
}
