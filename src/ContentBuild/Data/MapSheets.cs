/*
 * Generates the map nodes, the limits per radar level and the credit income per number of areas.
 * The three agree because they all take their area counts from BaseEconomy.GetAreas. AddNodes
 * fetches its two sheets by name, since both hold MapNodeData and SheetSet.Add finds a sheet by
 * row type alone.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>The hexes of the world map and the areas that the radar unlocks.</summary>
internal sealed class MapSheets : ISheetMaker
{
    private const int RADAR_LEVELS = 20;
    private const int FIRST_CAMP_AREA = 1000;
    private const int FIRST_SEA_AREA = 2000;
    private const int SEA_AREAS = 20;
    private const int MAX_INVASIONS = 8;
    private const int BOAT_HOURS = 10;

    /// <summary>The last area of each zone.</summary>
    private static readonly int[] s_ZoneEnds = [8, 18, 31];

    /// <summary>
    /// Must match the ID that MakeNode gives the same camp in AddNodes, with zone 0 and node 1.
    /// Camp 3 is "CAM_Z0_A1002_N1".
    /// </summary>
    public static string GetCampNode(int number) => $"CAM_Z0_A{FIRST_CAMP_AREA + number - 1}_N1";

    public void Make(DesignFolder design, SheetSet sheets)
    {
        AddNodes(design, sheets);
        // Starts at 0, the state without a radar, which has no invasions. Level 1 allows 2, and
        // from level 12 on the cap of 8 holds.
        for (int radar = 0; radar <= RADAR_LEVELS; radar++)
        {
            sheets.Add(new MapTunableData
            {
                RadarLevel = radar,
                InvasionsMax = radar == 0 ? 0 : Math.Min(MAX_INVASIONS, 2 + radar / 2),
                PVPAreas = BaseEconomy.GetAreas(radar),
            });
        }

        // The rows are given no area count, so their order from 0 upwards is the only thing that
        // tells them apart.
        for (int areas = 0; areas <= BaseEconomy.GetAreas(RADAR_LEVELS); areas++)
        {
            int rate = BaseEconomy.GetBoatCredits(areas);
            sheets.Add(new MapCreditData { m_TotalCreditsPerHr = rate, m_StorageCapacity = rate * BOAT_HOURS });
        }
    }

    private static void AddNodes(DesignFolder design, SheetSet sheets)
    {
        var changing = (List<MapNodeData>)sheets["RegionMapNodes"];
        var still = (List<MapNodeData>)sheets["RegionMapFixedNodes"];
        still.Add(MakeNode("BASE", 1, MapAreaData.BASE_AREA_ID, 0));
        foreach (DesignRow camp in design["camps"])
            still.Add(MakeNode(MapNodeData.REGION_CAM, 0, FIRST_CAMP_AREA + camp.Whole("Number") - 1, camp.Whole("Radar")));

        // The area number is not reset between radar levels, so each level adds only the areas it
        // newly unlocks. Numbering starts at 2, hence the + 1 in the inner limit.
        for (int radar = 1, area = 2; radar <= RADAR_LEVELS; radar++)
        {
            for (; area <= BaseEconomy.GetAreas(radar) + 1; area++)
            {
                MapNodeData node = MakeNode(MapNodeData.REGION_PVP, ZoneOf(area), area, radar);
                // Radar levels 1, 2 and 3 cost 300, 750 and 1900 per area, the last rounded from
                // 1875.
                node.m_AreaUnlockCost = Growth.RoundPrice(300 * Growth.TwoSpeeds(2.5, 1.12, radar));
                changing.Add(node);
            }
        }

        // Must follow the loop above: the first sea area pairs with the first node in the list,
        // and so on. Appending keeps these indexes on land as long as there are at least SEA_AREAS
        // land nodes.
        for (int i = 0; i < SEA_AREAS; i++)
            changing.Add(MakeSea(FIRST_SEA_AREA + i, changing[i]));
    }

    /// <summary>Open water that is revealed together with the adjacent land.</summary>
    private static MapNodeData MakeSea(int area, MapNodeData neighbour)
    {
        MapNodeData node = MakeNode("SEA", neighbour.m_ZoneID, area, neighbour.m_AreaRadarLvl);
        node.m_AreaUnlockDependency = neighbour.m_AreaID;
        return node;
    }

    /// <summary>
    /// Zones count from 1: area 8 is in zone 1, area 9 in zone 2. An area beyond the last end gives
    /// 0.
    /// </summary>
    private static int ZoneOf(int area) => Array.FindIndex(s_ZoneEnds, end => area <= end) + 1;

    private static MapNodeData MakeNode(string region, int zone, int area, int radar)
    {
        var node = new MapNodeData
        {
            m_RegionID = region,
            m_ZoneID = zone,
            m_AreaID = area,
            m_NodeID = 1,
            m_RingID = zone,
            m_AreaRadarLvl = radar,
        };
        // The ID is built from the fields, so they must be set first.
        node.m_ID = node.ToString();
        return node;
    }
}
