using Ironvale.ContentBuild.Checks;
using Ironvale.ContentBuild.Progression;
using Ironvale.ContentBuild.Texts;

namespace Ironvale.ContentBuild.Data;

/// <summary>The design data of the game, built from the folder that designers edit.</summary>
public sealed class DesignSheets : ISheetSource
{
    private readonly List<Problem> m_Problems;

    public SheetSet Rows { get; } = new();

    public TextFolder Texts { get; }

    public CampBases Camps { get; }

    /// <summary>Unreadable cells and the results of the table and text checks.</summary>
    public IReadOnlyList<Problem> Problems => m_Problems;

    /// <summary>False if there are unreadable cells. Whatever is made from them would only report them again.</summary>
    public bool IsReadable { get; }

    /// <summary>The same tables as the game sees them.</summary>
    public DesignTables Tables { get; }

    private DesignSheets(string folder, List<Problem> problems)
    {
        m_Problems = problems;
        var design = new DesignFolder(folder, m_Problems);
        var numbers = new CardNumbers(design);
        foreach (ISheetMaker maker in GetMakers(design, numbers))
            maker.Make(design, Rows);
        Texts = new TextFolder(Path.Combine(folder, "..", "texts"), m_Problems);
        Tables = new DesignTables(Rows, message => m_Problems.Add(new Problem("tables", "", "", message)));
        Tables.LoadAll();
        IsReadable = m_Problems.Count == 0;
        if (IsReadable)
            numbers.ReportUnused();
        Camps = new CampBases(design, Tables);
        m_Problems.AddRange(design.GetUnused().Except([ProgressionReport.TABLE]).Select(name => new Problem(name, "", "", "this table is never read")));
    }

    /// <param name="folder">The design tables; the texts are in a sibling folder.</param>
    /// <exception cref="DesignException">The tables are too incomplete to generate the sheets.</exception>
    public static DesignSheets Build(string folder)
    {
        List<Problem> problems = [];
        try
        {
            var sheets = new DesignSheets(folder, problems);
            if (!sheets.IsReadable)
                return sheets;

            foreach (Type type in typeof(ITableCheck).Assembly.GetTypes().Where(type => typeof(ITableCheck).IsAssignableFrom(type) && !type.IsAbstract))
                problems.AddRange(((ITableCheck)Activator.CreateInstance(type)!).Check(sheets).ToList());
            return sheets;
        }
        catch (Exception error) when (problems.Count > 0)
        {
            // Report the missing row rather than the exception that it caused.
            throw new DesignException(problems, error);
        }
    }

    /// <summary>Writes what a game server needs: all tables, and the texts of its messages to players.</summary>
    public void WriteTo(string file) => SheetPack.Write(file, Rows.Names.Append(LanguageSource.NAME), this);

    public byte[] Read(string sheetName) => sheetName == LanguageSource.NAME ? TextAssets.WriteAll(Texts) : Rows.Read(sheetName);

    private static ISheetMaker[] GetMakers(DesignFolder design, CardNumbers numbers)
    {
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
