using System.Globalization;

namespace Ironvale.ContentBuild.Data;

/// <summary>Lays out the bases of all camps and challenges from the designers' short descriptions.</summary>
public sealed class CampBases
{
    private const string HEADQUARTERS = "BBuild_Outpost";
    private const int FIRST_SEED = 1700;

    private static readonly string[] s_Economy = ["BBuild_OilProd", "BBuild_MetalProd", "BBuild_IntelStor", "BBuild_IntelProd"];

    private readonly DesignTables m_Tables;
    private readonly Dictionary<string, string> m_Codes;
    private readonly List<Plan> m_Plans = [];

    private sealed record Plan(string MapID, int HQ, int Seed, List<BaseOrder> Orders);

    /// <summary>The bases, laid out lazily during enumeration.</summary>
    public IEnumerable<CampBase> All => m_Plans.Select(plan => new CampBase(plan.MapID, plan.HQ,
        BasePlanner.Plan(m_Tables, Faction.Brask, plan.HQ, plan.HQ, plan.Orders, new Random(plan.Seed), HEADQUARTERS)));

    internal CampBases(DesignFolder design, DesignTables tables)
    {
        m_Tables = tables;
        m_Codes = design["codes"].ToDictionary(row => row["Code"], row => "B" + row["Building"]);
        Dictionary<int, DesignRow> camps = design["camps"].ToDictionary(row => row.Whole("Number"));
        foreach ((int number, DesignRow camp) in camps)
            m_Plans.Add(Read(CardNames.FullName("Base_Camp", number), camp, camp.Whole("HQ")));
        foreach (DesignRow row in design["challenges"])
            m_Plans.Add(Read(CardNames.FullName("Base_Chal", row.Whole("HQ")), camps[row.Whole("Camp")], row.Whole("HQ")));
    }

    private Plan Read(string mapID, DesignRow camp, int hq)
    {
        IEnumerable<BaseOrder> orders = ReadDefences(camp).Concat(s_Economy.Select(name => (Building: name, Count: m_Tables.BuildingRestrictions.GetLimit(name, hq))))
            .Where(order => order.Count > 0)
            .Select(order => new BaseOrder(order.Building, GetLevel(order.Building, hq), order.Count));
        return new Plan(mapID, hq, FIRST_SEED + camp.Whole("Number"), [.. orders]);
    }

    private IEnumerable<(string Building, int Count)> ReadDefences(DesignRow camp)
    {
        string[] words = camp.Words("Defences");
        for (int i = 0; i + 1 < words.Length; i += 2)
        {
            if (m_Codes.TryGetValue(words[i + 1], out string? building) && int.TryParse(words[i], NumberStyles.None, CultureInfo.InvariantCulture, out int count))
                yield return (building, count);
            else
                camp.Report("Defences", $"\"{words[i]} {words[i + 1]}\" is not a valid building count");
        }
    }

    /// <summary>Camps have guns that players of their level can't build yet; those are level 1.</summary>
    private int GetLevel(string building, int hq) =>
        m_Tables.Buildings.Get(CardNames.NameLevelToID(building, 1)) is { } first ? BasePlanner.GetLevelFor(m_Tables, first, hq) : 1;
}
