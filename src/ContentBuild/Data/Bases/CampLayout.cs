/*
 * Turns the cells of a map into placed buildings in one call to Build. Codes and walls are placed
 * first, and each building claims the body cells drawn around its code. Body cells left over are
 * reported, and then oil and metal producers are put into the free slots of what stands. An
 * instance keeps its placed buildings and unclaimed cells in fields that Build changes, so it
 * serves for one call.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>Builds one camp's base from its map: as many buildings as the headquarters level allows, upgraded as at another level.</summary>
internal sealed class CampLayout(DesignTables tables, IReadOnlyDictionary<string, string> codes, CampMap map, int hq, int level)
{
    private const string WALL_PIECE = "BDef_TrapWall";

    private static readonly string[] s_Limited = ["BBuild_IntelStor", "BBuild_IntelProd"];
    private static readonly string[] s_Producers = ["BBuild_OilProd", "BBuild_MetalProd"];

    private readonly List<PlacedBuilding> m_Placed = [];
    private readonly HashSet<(int X, int Z)> m_UnclaimedBodies = [.. map.Cells.Keys.Where(cell => map.Cells[cell] == CampMap.BODY)];

    public List<PlacedBuilding> Build()
    {
        foreach (((int X, int Z) cell, string code) in map.Cells.Where(cell => cell.Value != CampMap.BODY))
        {
            if (code is CampMap.WALL_ALONG_X or CampMap.WALL_ALONG_Z)
                PlaceWall(cell, code);
            else if (codes.TryGetValue(code, out string? name) && FindBuilding(name) is { } building)
                Place(cell, building);
            else
                map.Report(cell, $"\"{code}\" is not the code of a building");
        }

        foreach ((int X, int Z) cell in m_UnclaimedBodies)
            map.Report(cell, "this cell belongs to no building");
        // This must follow the placing of the drawn buildings, whose slots it fills. Oil goes
        // before metal, so metal gets only the slots that oil leaves free.
        foreach (BuildingData producer in s_Producers.Select(FindBuilding).OfType<BuildingData>())
            FillSlots(producer);
        return m_Placed;
    }

    /// <summary>Camps have guns that players of their level can't build yet; those stand at level 1.</summary>
    private BuildingData? FindBuilding(string name)
    {
        if (tables.Buildings.Get(CardNames.NameLevelToID(name, 1)) is not { } first)
            return null;
        // The level 1 entry serves to identify the building and find its level. The headquarters
        // takes the base's level directly.
        int own = first.IsHQ() ? level : BasePlanner.GetLevelFor(tables, first, level);
        return tables.Buildings.Get(CardNames.NameLevelToID(name, own));
    }

    private int LimitOf(BuildingData building) => tables.BuildingRestrictions.GetLimit(building.m_Name, hq);

    private void Place((int X, int Z) corner, BuildingData building)
    {
        int width = building.GetGridWidth(), depth = building.GetGridDepth();
        // The code marks the north-west corner, so i runs east and then south: at width 3, i = 4
        // is one cell east and one south. The corner holds the code and is not a body cell, so a
        // complete drawing claims one cell less than its area.
        int claimed = Enumerable.Range(0, width * depth).Count(i => m_UnclaimedBodies.Remove((corner.X + i % width, corner.Z - i / width)));
        if (claimed != width * depth - 1)
            map.Report(corner, $"{building.m_Name} must be drawn {width} by {depth} cells large");
        // Intel buildings beyond the limit are left out without a report, though their cells count
        // as claimed. The position is the centre: a 3 by 3 building with its code at 10, 20 covers
        // z 18 to 21 and stands at 11.5, 19.5.
        if (!s_Limited.Contains(building.m_Name) || m_Placed.Count(placed => placed.Building == building) < LimitOf(building))
            m_Placed.Add(new PlacedBuilding(building, corner.X + width / 2f, corner.Z + 1 - depth / 2f));
    }

    /// <summary>Every other piece shows its back, so that a row doesn't repeat itself.</summary>
    private void PlaceWall((int X, int Z) cell, string code) =>
        m_Placed.Add(new PlacedBuilding(FindBuilding(WALL_PIECE)!, cell.X + .5f, cell.Z + .5f)
        {
            Yaw = (code == CampMap.WALL_ALONG_Z ? 90 : 0) + ((cell.X + cell.Z) & 1) * 180,
        });

    private void FillSlots(BuildingData producer)
    {
        int area = tables.BuildingUnlocks.GetMaxBuildingUnlocks(hq, Faction.Brask)?.m_AreaUnlockLevel ?? 0;
        // Collected into an array before anything is added, because the query reads m_Placed,
        // which AddRange then changes. Distinct keeps a slot that two buildings share from being
        // filled twice.
        PlacedBuilding[] free =
        [
            .. from slot in m_Placed.SelectMany(AddOnSlots.GetSlots).Distinct()
               where BuildingPlaces.IsFree(tables, producer, slot.X, slot.Z, area, m_Placed, [])
               select new PlacedBuilding(producer, slot.X, slot.Z),
        ];
        m_Placed.AddRange(free.Take(LimitOf(producer)));
    }
}
