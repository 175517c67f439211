/*
 * Gives access to the design tables through properties that load on first use. A getter calls
 * Load, which creates the table and fills it with rows from ReadSheet. Those come from m_ReadAhead
 * if LoadAll has parsed them, or else from ReadRows on the spot. LoadAll fills that buffer in
 * parallel and then touches the public properties one by one, so both routes build a table the
 * same way. Tables and the calendar are created under m_Loading, while a loaded table is returned
 * without locking.
 */
using System.Collections.Concurrent;
using System.Runtime.Serialization;

namespace Ironvale.Rules;

/// <summary>
/// One consistent set of all design tables. The game has one and a server has its own. A content reload creates a new set; rows of the
/// old one stay valid.
/// </summary>
public sealed class DesignTables(ISheetSource source, Action<string> logError)
{
    /// <summary>
    /// The thread that holds this lock can enter it again, so a table that looks up another one
    /// while loading doesn't block itself.
    /// </summary>
    private readonly Lock m_Loading = new();
    /// <summary>
    /// Maps a sheet name to its parsed rows, or to null and the reason. Only LoadAll fills it, and
    /// ReadSheet removes an entry as it uses it.
    /// </summary>
    private readonly ConcurrentDictionary<string, (object? Rows, string Problem)> m_ReadAhead = [];
    /// <summary>
    /// Keyed by the type asked for, which may be a base class of the table's own.
    /// </summary>
    private readonly ConcurrentDictionary<Type, DesignTable> m_ByType = [];
    private readonly ConcurrentQueue<DesignTable> m_Loaded = [];
    private bool m_AreAllLoaded;

    /// <summary>Makes a sheet's list of rows from its bytes. Tests, which start hundreds of games in one process, replace it.</summary>
    internal static Func<Type, byte[], object> Parse { get; set; } = Nrbf.Read;

    /// <summary>Reads all tables of a packed file at once.</summary>
    public static DesignTables Load(string path, Action<string> logError)
    {
        // The pack can close on return because LoadAll has already read the sheets.
        using var pack = new SheetPack(path);
        var tables = new DesignTables(pack, logError);
        tables.LoadAll();
        return tables;
    }

    // Cards
    public SoldierDB Soldiers => field ?? Load(ref field);
    public BuildingDB Buildings => field ?? Load(ref field);
    public SpellDB Spells => field ?? Load(ref field);
    public AbilityDB Abilities => field ?? Load(ref field);
    public UnitLevelCostDB UnitLevelCosts => field ?? Load(ref field);
    public RankupDB Rankups => field ?? Load(ref field);
    public CustomSquadDB CustomSquads => field ?? Load(ref field);
    public AbilityTunablesDB AbilityTunables => field ?? Load(ref field);
    public SpellTunablesDB SpellTunables => field ?? Load(ref field);

    // Items, crates, lockers
    public ItemDB Items => field ?? Load(ref field);
    public CostDB Costs => field ?? Load(ref field);
    public DropTableDB DropTables => field ?? Load(ref field);
    public CargoShipmentContentsDB Cargo => field ?? Load(ref field);
    public BuyoutDropTableDB BuyoutDropTables => field ?? Load(ref field);
    public BuyoutGachaDB BuyoutGachas => field ?? Load(ref field);

    // Store and alliances
    public StoreDataDB Store => field ?? Load(ref field);
    public AdSupportDB Ads => field ?? Load(ref field);
    public AllianceDonationLimitsDB AllianceDonations => field ?? Load(ref field);

    // Bases and players
    public BuildingRestrictionDB BuildingRestrictions => field ?? Load(ref field);
    public BuildingUnlockDB BuildingUnlocks => field ?? Load(ref field);
    public StartingBuildingsDB StartingBuildings => field ?? Load(ref field);
    public ResourceProductionDB ResourceProduction => field ?? Load(ref field);
    public ResourceStorageDB ResourceStorage => field ?? Load(ref field);
    public ResourceStealingDB ResourceStealing => field ?? Load(ref field);
    public PlayerProgressionDB PlayerProgression => field ?? Load(ref field);

    // World map
    public MapNodeDB MapNodes => field ?? Load(ref field);
    public MapTunableDB MapTunables => field ?? Load(ref field);
    public MapCreditDB MapCredits => field ?? Load(ref field);
    public PveMapDB PveMaps => field ?? Load(ref field);
    public PveBattleSetDB PveBattleSets => field ?? Load(ref field);
    public PvpRankDB PvpRanks => field ?? Load(ref field);
    public TopDownCameraDB Cameras => field ?? Load(ref field);

    // Events
    public EventDataDB Events => field ?? Load(ref field);
    public EventCurrencyDB EventCurrencies => field ?? Load(ref field);
    public ProgressionComponentDB ProgressionComponents => field ?? Load(ref field);
    public ProgressionRewardDB ProgressionRewards => field ?? Load(ref field);
    public SurvivalComponentDB SurvivalComponents => field ?? Load(ref field);
    public LeaderboardComponentDB LeaderboardComponents => field ?? Load(ref field);
    public LeaderboardRewardDB LeaderboardRewards => field ?? Load(ref field);
    public CronDataDB Crons => field ?? Load(ref field);

    // Tasks and guidance
    public MissionDB Missions => field ?? Load(ref field);
    public AchievementDB Achievements => field ?? Load(ref field);
    public TipsDB Tips => field ?? Load(ref field);
    public MegaMissionDB MegaMissions => field ?? Load(ref field);
    public LoginCalendarGroupDayDB LoginCalendars => field ?? Load(ref field);
    public TutorialGiftDB TutorialGifts => field ?? Load(ref field);
    public DialogueDB Dialogues => field ?? Load(ref field);
    public GoToDB GoTos => field ?? Load(ref field);
    public HintDB Hints => field ?? Load(ref field);
    public LocalNotificationDB Notifications => field ?? Load(ref field);

    // Settings
    public GlobalTunableDB Globals => field ?? Load(ref field);
    public EventTunablesDB EventSettings => field ?? Load(ref field);
    public MissionTunableDB MissionSettings => field ?? Load(ref field);
    public AllianceTunableDB AllianceSettings => field ?? Load(ref field);
    public DeviceDB Devices => field ?? Load(ref field);
    public BannedWordsDB BannedWords => field ?? Load(ref field);
    public BundlePriorityDB BundlePriorities => field ?? Load(ref field);

    /// <summary>Advances the dates of the events and lockers in these tables.</summary>
    public EventCalendar Calendar
    {
        get
        {
            lock (m_Loading)
                return field ??= new EventCalendar(this);
        }
    }

    /// <summary>Loads every table now, so that no request or frame has to wait for one. Sheets are read in parallel.</summary>
    public void LoadAll()
    {
        if (m_AreAllLoaded)
            return;
        // Threads only read and parse here, so the source and Parse must allow concurrent calls;
        // tables are built afterwards, one at a time.
        Parallel.ForEach(Sheets.All.ToArray(), sheet => m_ReadAhead[sheet.Name] = ReadRows(sheet.Name, sheet.Row));
        // Running each getter loads its table, so a new public table property needs no entry here.
        // The loop creates Calendar too.
        foreach (var table in typeof(DesignTables).GetProperties())
            table.GetValue(this);
        // Entries can remain for sheets whose tables were loaded before this call.
        m_ReadAhead.Clear();
        m_AreAllLoaded = true;
    }

    /// <summary>Returns a sheet's list of rows, or null if it is missing or invalid.</summary>
    internal object? ReadSheet(DesignTable table, string name, Type row)
    {
        (object? rows, string problem) = m_ReadAhead.TryRemove(name, out var read) ? read : ReadRows(name, row);
        // ReadRows supplies a problem text even with good rows; only null rows make it an error.
        if (rows == null)
            LogError(table.GetType().Name + problem);
        return rows;
    }

    /// <summary>
    /// Returns the problem instead of logging it, so that ReadSheet can put the table's name in
    /// front. Only the exception types caught below become a problem; others, and whatever the
    /// source throws, reach the caller.
    /// </summary>
    private (object? Rows, string Problem) ReadRows(string name, Type row)
    {
        if (source.Read(name) is not { } bytes)
            return (null, $".LoadFromBinary() Trying to access {name} before its assetbundle is loaded.");

        try
        {
            return (Parse(typeof(List<>).MakeGenericType(row), bytes), $".Deserialize() Cannot cast {name} to list of {row.FullName}");
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or SerializationException or EndOfStreamException)
        {
            return (null, $".Deserialize() Exception {error.Message} trying to deserialize asset to list of {row.FullName}");
        }
    }

    /// <summary>Returns the one table that is a <typeparamref name="T"/>.</summary>
    public T Find<T>() where T : DesignTable => (T)m_ByType.GetOrAdd(typeof(T), static (type, tables) => tables.Find(type), this);

    /// <summary>Whether the table has been read; this doesn't read it.</summary>
    public bool IsLoaded<T>() where T : DesignTable => m_Loaded.Any(static table => table is T);

    internal void LogError(string message) => logError(message);

    /// <summary>
    /// Single throws unless exactly one property fits: asking for DesignTable itself would fail, as
    /// many tables match. GetOrAdd may run this on two threads at once, but both get the same
    /// instance from the getter.
    /// </summary>
    private DesignTable Find(Type type) =>
        (DesignTable)typeof(DesignTables).GetProperties().Single(table => table.PropertyType.IsAssignableTo(type)).GetValue(this)!;

    /// <summary>
    /// Checks again under the lock, since another thread may have loaded the table after the getter
    /// saw null. The field is written only after LoadData, so unlocked getters can't see a
    /// half-filled table, and a failed load leaves it null for the next try. A loading table must
    /// not reach its own property, even through another table: the field is still null, so the
    /// thread would start loading it again without end.
    /// </summary>
    private T Load<T>(ref T? table) where T : DesignTable, new()
    {
        lock (m_Loading)
        {
            if (table == null)
            {
                var loading = new T();
                loading.LoadData(this);
                Volatile.Write(ref table, loading);
                // Queued last, so IsLoaded reports a table only once its field is set.
                m_Loaded.Enqueue(loading);
            }

            return table;
        }
    }
}
