/*
 * Builds the list of bases once, in the constructor, from three design tables: camps, challenges
 * and tutorials. The local function Add turns a row into a base by having CampLayout read the
 * row's map, and reports layouts that break the rules on headquarters. Such a base is still added,
 * so the list stays complete after a report.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>Lays out the bases of all camps, challenges and tutorial battles from the designers' maps.</summary>
public sealed class CampBases
{
    private readonly List<CampBase> m_All = [];

    internal CampBases(DesignFolder design, DesignTables tables)
    {
        // Codes on the maps resolve to Brask's building names, whichever faction defends the base.
        Dictionary<string, string> codes = design["codes"].ToDictionary(row => row["Code"], row => "B" + row["Building"]);
        foreach (DesignRow row in design["camps"])
            Add(CardNames.FullName("Base_Camp", row.Whole("Number")), CardNames.FullName("camp", row.Whole("Number")), row);
        // A challenge without a layout of its own borrows the map of the camp it names.
        foreach (DesignRow row in design["challenges"])
            Add(CardNames.FullName("Base_Chal", row.Whole("HQ")), row.Has("Layout") ? row["Layout"] : CardNames.FullName("camp", row.Whole("Camp")), row);
        foreach (DesignRow row in design["tutorials"])
            Add(MapIDOfTutorial(row), row["Layout"], row, row.Has("Script") ? row["Script"] : null);

        void Add(string mapID, string layout, DesignRow row, string? script = null)
        {
            int hq = row.Whole("HQ");
            // HQ limits what may stand and Level sets the upgrades; they are equal unless the row
            // gives a level.
            int level = row.Has("Level") ? row.Whole("Level") : hq;
            List<PlacedBuilding> buildings = new CampLayout(tables, codes, design.ReadCampMap(layout), hq, level).Build();
            if (buildings.Count(placed => placed.Building.IsHQ()) != 1)
                row.Report("HQ", $"the layout {layout} needs exactly one headquarters");
            // Only bases without a script must have the headquarters at its starting position.
            if (script == null)
                buildings.ForEach(placed => CheckPlace(placed, layout, row));
            m_All.Add(new CampBase(mapID, hq, buildings, script));
        }

        // The game moves a player's headquarters to where every base has it.
        void CheckPlace(PlacedBuilding placed, string layout, DesignRow row)
        {
            if (placed.Building.IsPlayerHQOrAddon() && tables.StartingBuildings.Get(CardNames.FullName(placed.Building.m_Name, 1)) is { } start
                && (start.X, start.Z) != (placed.X, placed.Z))
            {
                row.Report("HQ", $"in the layout {layout}, {placed.Building.m_Name} must be centred on {start.X} {start.Z}");
            }
        }
    }

    public IReadOnlyList<CampBase> All => m_All;

    internal static string MapIDOfTutorial(DesignRow tutorial) => "Base_" + tutorial["Name"];
}
