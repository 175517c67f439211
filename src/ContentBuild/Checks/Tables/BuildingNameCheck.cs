/*
 * Guards the naming rules for buildings, using the level 1 row of each. Check compares the first
 * letter with the faction, looks for keywords in names that aren't listed for them, and finally
 * counts the headquarters of both factions.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Keywords in building names determine behaviour, so they appear only where that is intended.</summary>
internal sealed class BuildingNameCheck : ITableCheck
{
    /// <summary>
    /// Names are listed without their faction letter. One that contains two keywords must be listed
    /// under both, as Build_IntelStor is under "Stor" and "Intel".
    /// </summary>
    private static readonly (string Word, string[] Names)[] s_Meanings =
    [
        ("Stor", ["Build_OilStor", "Build_MetalStor", "Build_IntelStor"]),
        ("Intel", ["Build_IntelStor", "Build_IntelProd"]),
        ("Outpost", ["Build_Outpost"]),
        ("Build_HQ", ["Build_HQ"]),
        ("OilProd", ["Build_OilProd"]),
        ("HeroPost", ["Build_HeroPost"]),
        ("Helipad", ["Build_Helipad"]),
    ];

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        foreach (BuildingData building in design.Rows.Of<BuildingData>().Where(row => row.m_Level == 1))
        {
            string name = building.m_Name;
            // Reads as (first letter is B) != (faction is Brask), so both mismatches are caught: a
            // Brask building "SBuild_Radar" gives false != true and is reported.
            if (name[0] == 'B' != (building.m_Faction == Faction.Brask))
                yield return Report(name, "Ironvale's buildings begin with B, Skarn's with another letter");
            foreach ((string word, string[] names) in s_Meanings)
            {
                // The faction letter is cut off before the lookup: "SBuild_OilStor" is looked up
                // as "Build_OilStor".
                if (name.Contains(word, StringComparison.Ordinal) && !names.Contains(name[1..]))
                    yield return Report(name, $"\"{word}\" in a name implies behaviour that this building doesn't have");
            }
        }

        foreach (Faction faction in new[] { Faction.Brask, Faction.Skarn })
        {
            // Outposts are left out of the count; none is reported just as two are.
            if (design.Rows.Of<BuildingData>().Count(row => row.m_Faction == faction && row.m_Level == 1 && row.IsHQ() && !row.IsOutpostHQ()) != 1)
                yield return Report(faction.ToString(), "a faction has exactly one headquarters");
        }
    }

    private static Problem Report(string name, string message) => new("BuildingData", name, "FullName", message);
}
