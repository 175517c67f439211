namespace Ironvale.ContentBuild.Data;

/// <summary>The design data of the game, built from the folder that designers edit.</summary>
public sealed class DesignSheets
{
    private readonly List<Problem> m_Problems = [];

    public SheetSet Rows { get; } = new();

    /// <summary>Cells and files that could not be read.</summary>
    public IReadOnlyList<Problem> Problems => m_Problems;

    /// <summary>The same tables as the game sees them.</summary>
    public DesignTables Tables { get; }

    private DesignSheets(string folder)
    {
        var design = new DesignFolder(folder, m_Problems);
        foreach (ISheetMaker maker in GetMakers(design))
            maker.Make(design, Rows);
        m_Problems.AddRange(design.GetUnused().Select(name => new Problem(name, "", "", "nothing reads this table")));
        Tables = new DesignTables(Rows, message => m_Problems.Add(new Problem("tables", "", "", message)));
    }

    public static DesignSheets Build(string folder) => new(folder);

    private static ISheetMaker[] GetMakers(DesignFolder design)
    {
        var numbers = new CardNumbers(design);
        var economy = new BaseEconomy(design);
        return
        [
            new PlainSheets(),
            new SoldierSheets(numbers),
            new SpellSheets(numbers),
            new BuildingSheets(numbers, economy),
            new CardLevelSheet(),
            new RankPrices(),
            new PlayerLevelSheet(),
            new DropSheets(economy),
            new MapSheets(),
            new PveBattleSheets(economy),
            new RaidSheets(economy),
            new EventSheets(),
        ];
    }
}
