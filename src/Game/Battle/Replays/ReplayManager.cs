namespace Ironvale.Game;

/// <summary>Plays the current replay: fires its events on the fixed tick and moves its units every frame. Nothing is simulated again.</summary>
public sealed class ReplayManager : LoadingClientBehaviour
{
    private const string TEST_REPLAY = "TestReplay.json";

    private static ReplayManager? s_Singleton;

    private readonly List<ReplayDataMovePlayer> m_MovePlayers = [];
    private ReplayDataSpawnPlayer m_SpawnPlayer = null!;
    private ReplayHitCollectionPlayer m_HitPlayer = null!;
    private ReplayProcessCollectionPlayer m_ProcessPlayer = null!;
    private ReplayDataSpellPlayer m_SpellPlayer = null!;
    private ReplaySummons? m_Summons;
    private int m_Frame;

    /// <summary>The next tick of the battle to play.</summary>
    public int Frame => m_Frame;

    /// <summary>Seconds of the battle played so far.</summary>
    public float Seconds => m_Frame * Time.TICK;

    public static ReplayManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Plays the uncompressed replay that a developer has put into the data folder.</summary>
    /// <returns>False, with an error in the log, when there is no such replay.</returns>
    public static bool LoadTestReplay()
    {
        if (ServerInterface.SafeDeserialize<ReplayData>(Files.ReadText(TEST_REPLAY)) is not { } replay)
        {
            Log.Error($"ReplayManager.LoadTestReplay() Could not read {Files.Resolve(TEST_REPLAY)}");
            return false;
        }

        return Watch(replay);
    }

    /// <summary>Switches to the replay. One that is null or can't be played opens a notice instead, and the mode stays.</summary>
    public static bool Watch(ReplayData? replay)
    {
        if (!TrySetCurrent(replay, onRefused: null))
            return false;
        Modes.Request(GameMode.Replay);
        return true;
    }

    /// <param name="replay">Null when its file could not be read.</param>
    /// <param name="onRefused">Runs when the player closes the notice that the replay can't be played.</param>
    public static bool TrySetCurrent(ReplayData? replay, Action? onRefused)
    {
        if ((replay == null ? "it could not be read" : ReplayCheck.FindProblem(replay)) is { } problem)
        {
            Log.Error($"ReplayManager.TrySetCurrent() The replay can't be played: {problem}");
            UI.ServerScreen.OpenDamagedReplay(onRefused);
            return false;
        }

        BattleInitData.SetFromReplayData(replay!);
        return true;
    }

    /// <summary>False if playback would summon a unit that the battle did not have: no recorded move or hit would ever reach it.</summary>
    public static bool AllowsSummon(int unitID, IReadOnlySet<int> used) =>
        !s_Singleton.Exists() || s_Singleton.m_Summons?.IsExpected(unitID, s_Singleton.m_Frame, used) != false;

    /// <inheritdoc cref="ReplaySummons.FindMissing"/>
    public static int? FindMissingSummon(int[] cards, Vector3 summoner, IReadOnlySet<int> used) =>
        s_Singleton.Exists() ? s_Singleton.m_Summons?.FindMissing(cards, summoner, s_Singleton.m_Frame, used) : null;

    /// <returns>The id for a unit that is being summoned now; null outside playback and when it has to be counted.</returns>
    public static int? FindSummonID(int unitID, Vector3 position, IReadOnlySet<int> used) =>
        s_Singleton.Exists() ? s_Singleton.m_Summons?.FindID(unitID, position, s_Singleton.m_Frame, used) : null;

    protected override void WhenCreated() => s_Singleton = this;

    protected override void PostLoadStart()
    {
        ReplayData replay = BattleInitData.GetReplayData()!;
        m_SpawnPlayer = ReplayDataSpawnPlayer.Create<ReplayDataSpawnPlayer>(replay.SpawnEvents);
        m_HitPlayer = new ReplayHitCollectionPlayer(replay.HitEvents);
        m_ProcessPlayer = new ReplayProcessCollectionPlayer(replay.ProcessEvents);
        m_SpellPlayer = ReplayDataSpellPlayer.Create<ReplayDataSpellPlayer>(replay.SpellEvents);
        m_Summons = new ReplaySummons(replay);
        foreach (int id in m_Summons.IDs)
            UnitManager.Get()!.ReserveID(id);
        m_MovePlayers.AddRange(replay.MoveEvents.Select(static unit => new ReplayDataMovePlayer(unit.Key, unit.Value)));

        BattleInitData battle = BattleInitData.Get();
        foreach (int spellID in battle.GetSpells().Concat(battle.GetLeaderSpells()).Where(static id => id != CardData.INVALID_ID))
            SpellManager.Get()!.InstantiateSpell(spellID, Team.Attacker);
    }

    protected override void EachTick()
    {
        if (!IsDoneLoading)
            return;
        m_SpawnPlayer.Update(m_Frame);
        m_HitPlayer.Update(m_Frame);
        m_ProcessPlayer.Update(m_Frame);
        m_SpawnPlayer.ShowArrivals();
        m_SpellPlayer.Update(m_Frame);
        m_Frame++;
    }

    protected override void PostLoadUpdate()
    {
        foreach (ReplayDataMovePlayer player in m_MovePlayers)
            player.Update(m_Frame + Time.TickShare);
    }
}
