using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>The game's access to its design tables. After a content reload, the next access reads the new data.</summary>
public static class DBManager
{
    private static DesignTables? s_Tables;

    /// <summary>The program's own sheets and the tables made from them, while the player waits for the start.</summary>
    private static Task<(ReadSheets Sheets, DesignTables Tables)>? s_Foreseen;

    static DBManager() => Host.OnReset(static () =>
    {
        Source = null;
        s_Foreseen = null;
        Clear();
    });

    /// <summary>The source of the sheets; null until content is available.</summary>
    public static ISheetSource? Source { get; set; }

    public static bool IsDataAvailable => Source != null;

    /// <summary>All tables. Never keep a table across a content reload; rows stay valid.</summary>
    public static DesignTables Tables
    {
        get
        {
            if (s_Tables != null)
                return s_Tables;
            if (Source == null)
            {
                Log.Error("DBManager.Tables Check DBManager.IsDataAvailable before use");
                return EmptySheets.Tables;
            }

            return s_Tables = TakeForeseen(Source) ?? new DesignTables(Source, Log.Error);
        }
    }

    public static void Clear() => s_Tables = null;

    /// <summary>Loads all tables in the background. Accessing a table earlier waits only for that table.</summary>
    public static void ReadAhead() => Task.Run(Tables.LoadAll);

    /// <summary>Loads the tables that the content will most likely have, before it is opened.</summary>
    /// <param name="path">A packed file of sheets.</param>
    public static void Foresee(string path)
    {
        if (File.Exists(path))
            s_Foreseen = Host.RunInBackground(() => Read(path));
    }

    private static (ReadSheets Sheets, DesignTables Tables) Read(string path)
    {
        using var pack = new SheetPack(path);
        var sheets = new ReadSheets(pack);
        var tables = new DesignTables(sheets, Log.Error);
        tables.LoadAll();
        return (sheets, tables);
    }

    /// <summary>Returns null if the content has other sheets. Rows can change, so only one set of tables may use them.</summary>
    private static DesignTables? TakeForeseen(ISheetSource source)
    {
        if (s_Foreseen is not { } reading)
            return null;
        s_Foreseen = null;
        (ReadSheets sheets, DesignTables tables) = reading.Result;
        return sheets.AreIn(source) ? tables : null;
    }
}
