namespace Ironvale.ContentBuild.Data;

/// <summary>Lays out the bases of all camps and challenges from the designers' maps.</summary>
public sealed class CampBases
{
    private readonly List<CampBase> m_All = [];

    internal CampBases(DesignFolder design, DesignTables tables)
    {
        Dictionary<string, string> codes = design["codes"].ToDictionary(row => row["Code"], row => "B" + row["Building"]);
        foreach (DesignRow row in design["camps"])
            Add(CardNames.FullName("Base_Camp", row.Whole("Number")), row.Whole("Number"), row);
        foreach (DesignRow row in design["challenges"])
            Add(CardNames.FullName("Base_Chal", row.Whole("HQ")), row.Whole("Camp"), row);

        void Add(string mapID, int camp, DesignRow row)
        {
            int hq = row.Whole("HQ");
            int level = row.Has("Level") ? row.Whole("Level") : hq;
            List<PlacedBuilding> buildings = new CampLayout(tables, codes, design.ReadCampMap(camp), hq, level).Build();
            if (buildings.Count(placed => placed.Building.IsHQ()) != 1)
                row.Report("HQ", $"the layout of camp {camp} needs exactly one headquarters");
            m_All.Add(new CampBase(mapID, hq, buildings));
        }
    }

    public IReadOnlyList<CampBase> All => m_All;
}
