namespace Ironvale.Game;

/// <summary>The game's access to its design tables. After a content reload, the next access reads the new data.</summary>
public static class DBManager
{
    private static DesignTables? s_Tables;

    static DBManager() => Host.OnReset(static () =>
    {
        Source = null;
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

            return s_Tables = new DesignTables(Source, Log.Error);
        }
    }

    public static void Clear() => s_Tables = null;

    /// <summary>Loads all tables in the background. Accessing a table earlier waits only for that table.</summary>
    public static void ReadAhead() => System.Threading.Tasks.Task.Run(Tables.LoadAll);
}
