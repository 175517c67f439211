namespace Ironvale.ContentBuild.Data;

/// <summary>Builds one camp's base at a headquarters level from the designers' layout rows.</summary>
internal sealed class CampLayout(DesignTables tables, IReadOnlyDictionary<string, string> codes, int hq)
{
    private const string WALL_PIECE = "BDef_TrapWall";
    private const string PLACES = "Places";

    private static readonly string[] s_Limited = ["BBuild_IntelStor", "BBuild_IntelProd"];
    private static readonly string[] s_Producers = ["BBuild_OilProd", "BBuild_MetalProd"];

    private readonly List<PlacedBuilding> m_Placed = [];

    public List<PlacedBuilding> Build(IEnumerable<DesignRow> rows)
    {
        foreach (DesignRow row in rows)
        {
            if (codes.TryGetValue(row["Code"], out string? name) && FindBuilding(name) is { } building)
                PlaceAll(row, building);
            else
                row.Report("Code", $"\"{row["Code"]}\" is not the code of a building");
        }

        foreach (BuildingData producer in s_Producers.Select(FindBuilding).OfType<BuildingData>())
            FillSlots(producer);
        return m_Placed;
    }

    private static Footprint FootprintOf(PlacedBuilding placed) => Footprint.Of(placed.Building, placed.X, placed.Z);

    /// <summary>Camps have guns that players of their level can't build yet; those stand at level 1.</summary>
    private BuildingData? FindBuilding(string name) =>
        tables.Buildings.Get(CardNames.NameLevelToID(name, 1)) is { } first
            ? tables.Buildings.Get(CardNames.NameLevelToID(name, first.IsHQ() ? hq : BasePlanner.GetLevelFor(tables, first, hq)))
            : null;

    private int LimitOf(BuildingData building) => tables.BuildingRestrictions.GetLimit(building.m_Name, hq);

    private void PlaceAll(DesignRow row, BuildingData building)
    {
        foreach (string chain in row[PLACES].Split(';').Take(s_Limited.Contains(building.m_Name) ? LimitOf(building) : int.MaxValue))
        {
            PlacedBuilding? previous = null;
            foreach (string place in chain.Split('>', StringSplitOptions.TrimEntries))
            {
                if (place.Split(' ') is not [var first, var second] || !int.TryParse(first, out int x) || !int.TryParse(second, out int z))
                {
                    row.Report(PLACES, $"\"{place}\" is not a pair of whole numbers");
                    continue;
                }

                var placed = new PlacedBuilding(building, x + building.GetGridWidth() % 2 * .5f, z + building.GetGridDepth() % 2 * .5f);
                Place(row, placed);
                if (previous is { } post)
                    PlaceWall(row, post, placed);
                previous = placed;
            }
        }
    }

    private void PlaceWall(DesignRow row, PlacedBuilding from, PlacedBuilding to)
    {
        int stepX = MathF.Sign(to.X - from.X), stepZ = MathF.Sign(to.Z - from.Z);
        if (stepX != 0 && stepZ != 0)
        {
            row.Report(PLACES, $"the wall from {from.X} {from.Z} is not straight");
            return;
        }

        // Every other piece shows its back, so that a row doesn't repeat itself.
        for (int i = 1; i < MathF.Abs(to.X - from.X + to.Z - from.Z); i++)
        {
            var piece = new PlacedBuilding(FindBuilding(WALL_PIECE)!, from.X + stepX * i, from.Z + stepZ * i);
            Place(row, piece with { Yaw = (stepZ != 0 ? 90 : 0) + i % 2 * 180 });
        }
    }

    private void Place(DesignRow row, PlacedBuilding placed)
    {
        if (IsTaken(placed))
            row.Report(PLACES, $"{placed.Building.m_Name} at {placed.X} {placed.Z} overlaps another building");
        m_Placed.Add(placed);
    }

    private bool IsTaken(PlacedBuilding placed) => m_Placed.Exists(other => FootprintOf(other).Overlaps(FootprintOf(placed)));

    private void FillSlots(BuildingData producer)
    {
        int area = tables.BuildingUnlocks.GetMaxBuildingUnlocks(hq, Faction.Brask)?.m_AreaUnlockLevel ?? 0;
        PlacedBuilding[] free =
        [
            .. from slot in m_Placed.SelectMany(AddOnSlots.GetSlots).Distinct()
               where BuildingPlaces.IsFree(tables, producer, slot.X, slot.Z, area, m_Placed, [])
               select new PlacedBuilding(producer, slot.X, slot.Z),
        ];
        m_Placed.AddRange(free.Take(LimitOf(producer)));
    }
}
