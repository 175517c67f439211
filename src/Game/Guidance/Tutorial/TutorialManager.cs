namespace Ironvale.Game;

/// <summary>Holds the chunks of the tutorial, picks the one to play next, and knows the UI elements that steps point at.</summary>
public sealed partial class TutorialManager : Behaviour
{
    public const string TUTORIAL_BUNDLE_NAME = "tutorial";

    private static TutorialManager? s_Singleton;

    /// <summary>Prototypes in the order of the bundle, which breaks ties of priority. Only copies are played.</summary>
    private readonly OrderedDictionary<TutorialKey, TutorialChunkBase> m_Chunks = [];
    private TutorialChunkBase? m_CurrentChunk;
    private bool m_Initialized;

    /// <summary>Null before the first login, and in developer scenes.</summary>
    public static TutorialManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static TutorialManager Create()
    {
        SceneObject home = World.Create("TutorialDB");
        home.KeepAcrossScenes();
        return home.Add<TutorialManager>();
    }

    /// <summary>True from the moment the key's chunk is picked until the next chunk is requested with the key owned.</summary>
    public static bool InProgress(TutorialKey key) => Get()?.m_CurrentChunk?.Key == key;

    /// <summary>True once the player owns the key and its chunk is over; a key may be granted before its chunk ends.</summary>
    public static bool IsFinished(TutorialKey key) => Owns(key) && !InProgress(key);

    /// <summary>True from the first login of a new player until their last on-rails chunk is over, also between two chunks.</summary>
    public static bool IsOnRails() => Get()?.m_CurrentChunk?.IsOnRails == true;

    /// <summary>These battles have no countdown and no time limit.</summary>
    public static bool IsInTutorialBattle() =>
        Get()?.m_CurrentChunk?.Key is TutorialKey.FirstBattle or TutorialKey.SkarnBattle or TutorialKey.BigBattle
            or TutorialKey.SecondBattleSkarn or TutorialKey.SecondBattleBrask
        || BraskDebugOptions.CheatUnlimitedTime.IsSet();

    /// <summary>
    /// From the landing to the result of a battle, hints neither darken the screen nor hold back a click: the fight would go on without the
    /// player. The opening battle is staged around its hints.
    /// </summary>
    public static bool MayOnlyPoint() => Modes.Current == GameMode.Battle && BattleStats.HasAnyCardBeenUsed
        && !InProgress(TutorialKey.BigBattle) && !UI.ScreenManager.Get().IsScreenOpen(UI.ScreenType.BattleRewards);

    /// <summary>Grants every key that the key's chunk requires, directly or not.</summary>
    public static void SkipToChunk(TutorialKey key)
    {
        List<int> keys = [];
        while (Get()?.GetChunk(key)?.RequiredKey is { } required and not TutorialKey.None)
        {
            keys.Add((int)required);
            key = required;
        }

        PlayerWallet.Get()!.AddTutorialKeys(keys);
    }

    public static void CheatSkipOnRails() => GrantAll(TutorialKeyExtension.IsOnRails);

    public static void CheatSkipOffRails() => GrantAll(TutorialKeyExtension.IsOffRails);

    public static void CheatSkipAll()
    {
        CheatSkipOnRails();
        CheatSkipOffRails();
    }

    /// <summary>Call after each login. Returns true if the first chunk has requested a game mode.</summary>
    public bool Initialize() => Initialize(LoadChunks());

    public bool IsInitialized() => m_Initialized;

    public TutorialChunkBase? GetChunk(TutorialKey key) => m_Chunks.GetValueOrDefault(key);

    public TutorialChunkBase? GetCurrentChunk() => m_CurrentChunk;

    public bool TryGetCurrentOnRailsChunk([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out TutorialChunkGameState? chunk)
    {
        chunk = m_CurrentChunk as TutorialChunkGameState;
        return chunk != null;
    }

    /// <summary>The first of the valid chunks with the highest priority.</summary>
    /// <param name="initialize">True at login.</param>
    public TutorialChunkBase? GetNextChunk(bool initialize) =>
        m_Chunks.Values.Where(chunk => initialize ? chunk.IsValidOnInitialize() : chunk.IsValid()).MaxBy(static chunk => chunk.GetPriority());

    /// <summary>
    /// Returns a fresh copy of the chunk to play, which the caller owns. Null if there is none, or if it has requested another game mode.
    /// </summary>
    public TutorialChunkBase? RequestNextChunkInstance()
    {
        if (m_CurrentChunk == null || Owns(m_CurrentChunk.Key))
            m_CurrentChunk = GetNextChunk(initialize: false);
        return m_CurrentChunk == null || m_CurrentChunk.ForceGameState() ? null : m_CurrentChunk.CreateInstance();
    }

    /// <summary>Counts a finished chunk as in progress again, until the next one is requested.</summary>
    public void Repeat(TutorialChunkBase chunk) => m_CurrentChunk = chunk;

    internal static bool Owns(TutorialKey key) => PlayerWallet.Get()?.HasTutorialKey(key) == true;

    internal static List<TutorialChunkBase> LoadChunks() => DataABM.Instance.LoadAllAssets<TutorialChunkBase>(TUTORIAL_BUNDLE_NAME) ?? [];

    internal bool Initialize(IEnumerable<TutorialChunkBase> chunks)
    {
        m_Initialized = true;
        if (BraskDebugOptions.CheatSkipOffRailsTutorial.IsSet())
            CheatSkipOffRails();
        if (BraskDebugOptions.CheatSkipOnRailsTutorial.IsSet())
            CheatSkipOnRails();

        m_Chunks.Clear();
        foreach (TutorialChunkBase chunk in chunks)
        {
            if (!m_Chunks.TryAdd(chunk.Key, chunk))
                Log.Error($"TutorialManager.Initialize() Chunk {chunk.Name} has duplicate key {chunk.Key}");
        }

        Log.Info($"[Tutorial] Initialized with {m_Chunks.Count} chunks");
        m_CurrentChunk = GetNextChunk(initialize: true);
        return m_CurrentChunk?.SetGameState() == true;
    }

    protected override void WhenCreated() => s_Singleton = this;

    private static void GrantAll(Func<TutorialKey, bool> filter) =>
        PlayerWallet.Get()!.AddTutorialKeys([.. Enum.GetValues<TutorialKey>().Where(filter).Cast<int>()]);
}
