namespace Ironvale.Game;

/// <summary>Leads the player to where a task is done, by playing a short tutorial chunk on demand.</summary>
public sealed class GoToManager
{
    public const string GOTO_BUNDLE_NAME = "goto";

    private static GoToManager? s_Instance;

    /// <summary>Prototypes; only copies are played.</summary>
    private readonly Dictionary<GoToChunkType, GoToChunkBase> m_Chunks = [];
    private GoToChunkBase? m_Chunk;

    static GoToManager() => Host.OnReset(static () => s_Instance = null);

    private GoToManager()
    {
        LoadChunks();
        GameFlowManager.OnGameModeChanged += GameFlowManagerOnOnGameModeChanged;
        GameFlowManager.OnLoggedIn += LoadChunks;
    }

    public static GoToManager Instance => s_Instance ??= new GoToManager();

    /// <param name="goToID">A row of the shortcut table; nothing happens without one.</param>
    /// <param name="tipID">The tip whose conversation the chunk plays, if it has a conversation step.</param>
    public void GoTo(string goToID, string tipID)
    {
        if (!GoToDB.TryGet(goToID, out GoToData? row))
            return;
        if (!m_Chunks.TryGetValue(row.ChunkType, out GoToChunkBase? prototype))
        {
            Log.Error($"GoToManager.GoTo() There is no chunk of type {row.ChunkType}");
            return;
        }

        m_Chunk = World.Copy(prototype);
        m_Chunk.InitializeData(row.Arg1, row.Arg2, row.Arg3, tipID);
        m_Chunk.Initialize();
        RunChunk();
    }

    /// <summary>Requests the chunk's game mode or, once that is loaded, plays the chunk.</summary>
    public void RunChunk()
    {
        if (m_Chunk?.ForceGameState() == false)
            TutorialChunkPlayer.SetExistingChunk(m_Chunk);
    }

    /// <summary>A chunk that was playing in the last mode has lost the screens of its step and would never end.</summary>
    private void GameFlowManagerOnOnGameModeChanged(GameMode mode)
    {
        if (m_Chunk.Exists() && !m_Chunk.IsStarted())
            RunChunk();
    }

    /// <summary>A login may have brought new content, and ends the guidance that was running.</summary>
    private void LoadChunks()
    {
        m_Chunk = null;
        m_Chunks.Clear();
        foreach (GoToChunkBase chunk in DataABM.Instance.LoadAllAssets<GoToChunkBase>(GOTO_BUNDLE_NAME) ?? [])
            m_Chunks.TryAdd(chunk.m_ChunkType, chunk);
    }
}
