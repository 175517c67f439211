namespace Ironvale.Rules;

/// <summary>What a level of the radar allows on the world map.</summary>
[Sheet("RegionMapTunables")]
public sealed class MapTunableData
{
    public int RadarLevel;
    public int InvasionsMax;
    public int PVPAreas;
}
