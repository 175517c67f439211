/*
 * Finds the limits of a radar level by scanning the rows for an equal RadarLevel. A level without
 * a row logs an error, and both getters then answer -1.
 */
namespace Ironvale.Rules;

/// <summary>What each level of the radar allows.</summary>
public sealed class MapTunableDB : DataList<MapTunableData>
{
    public int GetInvasionMaxForLevel(int level) => Find(level)?.InvasionsMax ?? -1;

    public int GetTotalSpawnableAreasForLevel(int level) => Find(level)?.PVPAreas ?? -1;

    private MapTunableData? Find(int level)
    {
        foreach (MapTunableData row in GetValues())
        {
            if (row.RadarLevel == level)
                return row;
        }

        Tables.LogError($"[MapTunableDB] No data found for level: {level}");
        return null;
    }
}
