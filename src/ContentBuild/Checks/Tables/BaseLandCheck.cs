/*
 * Tests the positions of buildings that the design sheets place on a base. FindPlaces turns the
 * rows of two sheets into Place records, and Check groups them by faction, because each side has a
 * base of its own. Every place is then tested for its slot or the grid, for its land, and against
 * the footprints of the places before it.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Buildings that come with a piece of land are inside it, don't overlap, and stand where the player could put them: producers beside their
/// store, all others on the grid.
/// </summary>
internal sealed class BaseLandCheck : ITableCheck
{
    private sealed record Place(string Sheet, string Row, BuildingData Building, float X, float Z, int AreaLevel);

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        foreach (var side in FindPlaces(design).GroupBy(place => place.Building.m_Faction))
        {
            // Built in full before the loop, so that IsSlot also sees a store that is listed after
            // its producer.
            PlacedBuilding[] placed = [.. side.Select(static place => new PlacedBuilding(place.Building, place.X, place.Z))];
            var taken = new List<Footprint>();
            foreach (Place place in side)
            {
                Footprint footprint = Footprint.Of(place.Building, place.X, place.Z);
                // Buildings that need a slot are excused from the grid, since their position
                // follows from the store.
                if (AddOnSlots.NeedsSlot(design.Tables, place.Building))
                {
                    if (!AddOnSlots.IsSlot(design.Tables, place.Building, place.X, place.Z, placed))
                        yield return Report(place, "is not beside its store");
                }
                else if (!IsOnGrid(place))
                {
                    yield return Report(place, "is not aligned to the grid");
                }

                if (!BaseLand.Fits(place.Building, place.X, place.Z, place.AreaLevel))
                    yield return Report(place, "is outside its land");
                // Compared only with earlier footprints, and before its own is added: a building
                // doesn't meet itself, and a pair that overlaps is reported once, at the later of
                // the two.
                if (taken.Exists(footprint.Overlaps))
                    yield return Report(place, "overlaps another building");
                taken.Add(footprint);
            }
        }
    }

    /// <summary>
    /// Starting buildings come first and count as area level 0. A building id that isn't in the
    /// table yields no place, so a land row can give two, one or none.
    /// </summary>
    private static IEnumerable<Place> FindPlaces(DesignSheets design)
    {
        foreach (StartingBuildings row in design.Rows.Of<StartingBuildings>())
        {
            if (design.Tables.Buildings.Get(row.BuildingID) is { } building)
                yield return new Place("StartingBuildings", row.m_ID, building, row.X, row.Z, 0);
        }

        foreach (BaseAreaBuildingUnlocks row in design.Rows.Of<BaseAreaBuildingUnlocks>())
        {
            if (design.Tables.Buildings.Get(row.m_BuildingUnlockID) is { } first)
                yield return new Place("BaseAreaBuildingUnlocks", row.m_Name, first, row.m_Building1Xpos, row.m_Building1Zpos, row.m_AreaUnlockLevel);
            if (design.Tables.Buildings.Get(row.m_Building2UnlockID) is { } second)
                yield return new Place("BaseAreaBuildingUnlocks", row.m_Name, second, row.m_Building2Xpos, row.m_Building2Zpos, row.m_AreaUnlockLevel);
        }
    }

    /// <summary>
    /// Clamping leaves a coordinate unchanged only if it is on the grid already. Width goes with X
    /// and depth with Z, and the comparison is exact, so the sheets must hold the very value that
    /// the grid gives.
    /// </summary>
    private static bool IsOnGrid(Place place) =>
        BuildGrid.ClampCoordinateToGrid(place.X, place.Building.GetGridWidth()) == place.X
        && BuildGrid.ClampCoordinateToGrid(place.Z, place.Building.GetGridDepth()) == place.Z;

    /// <summary>
    /// The column is X whichever coordinate is meant; the building's name in the message tells
    /// apart the two that one land row can hold.
    /// </summary>
    private static Problem Report(Place place, string message) => new(place.Sheet, place.Row, "X", $"{place.Building.m_FullName} {message}");
}
