using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>
/// Plays one battle or replay for a developer, and keeps its figures. It changes the player's side, level and cards to suit the battle,
/// so it needs a throw-away account on a developers' server.
/// </summary>
public sealed class Fight : Behaviour
{
    private const string REPLAY_ENDING = "Replay";

    /// <summary>Recording starts a few ticks before the battle's clock, so the last events come when that clock has run out.</summary>
    private const float REPLAY_OVERRUN = .25f;

    private readonly Dictionary<int, Death> m_Deaths = [];
    private readonly HashSet<int> m_Leaving = [];

    /// <summary>At the end of the last frame.</summary>
    private readonly List<Unit> m_Alive = [];
    private FightOptions m_Options = null!;
    private RoutineHandle m_Routine = null!;
    private int m_PeakUnits;

    /// <summary>Errors and exceptions logged since the fight was started.</summary>
    public int Errors { get; private set; }

    /// <summary>From the first frame of combat to its last.</summary>
    public bool IsFighting { get; private set; }

    /// <summary>Length of the recording, or how much of it has been played, when the combat ended.</summary>
    public float Seconds { get; private set; }

    /// <summary>By instance id.</summary>
    public IReadOnlyDictionary<int, Death> Deaths => m_Deaths;

    /// <summary>The instance ids of units that have been sent away, which can still die on their way.</summary>
    public IReadOnlySet<int> Leaving => m_Leaving;

    /// <summary>Null until the combat has ended.</summary>
    public FightResult? Result { get => field is null ? null : field with { Errors = Errors }; private set; }

    /// <summary>The result has been settled with the server, or the fight could not be set up.</summary>
    public bool IsOver => !m_Routine.Running;

    /// <param name="options">What is played.</param>
    /// <param name="logIn">Runs first, when the player is not logged in yet.</param>
    public static Fight Start(FightOptions options, IEnumerator? logIn = null)
    {
        SceneObject home = World.Create(nameof(Fight));
        home.KeepAcrossScenes();
        var fight = home.Add<Fight>();
        fight.m_Options = options;
        fight.m_Routine = fight.Run(options.ReplayFile == null ? fight.PlayBattle(logIn) : fight.PlayReplay(logIn, options.ReplayFile));
        return fight;
    }

    protected override void WhenEnabled() => Log.Line += CountErrors;

    protected override void WhenDisabled() => Log.Line -= CountErrors;

    private static IEnumerator PrepareAccount(FightPlan plan)
    {
        ServerInterface.SetProgress(plan.Attacker, plan.PlayerLevel, plan.Map.m_RequiredCompleteID);
        ServerInterface.GiveCards([.. plan.Squad, .. plan.Spells]);
        if (plan.Invader is { } invader)
            ServerInterface.PlaceEnemy(plan.Attacker, plan.Node, invader);
        yield return WaitForServer();
        yield return GameFlowManager.Get().LogIn();
    }

    private static Wait WaitForServer() => Wait.Until(static () => !GameClientRPC.Instance!.IsBusy);

    private static IEnumerator Enter(GameMode mode)
    {
        GameFlowManager.SetGameModeInternal(mode);
        yield return Wait.Until(static () => !Modes.IsChanging);
    }

    private IEnumerator PlayBattle(IEnumerator? logIn)
    {
        var plan = new FightPlan(m_Options, m_Options.Levels);
        yield return logIn;
        Lesson.End();
        yield return PrepareAccount(plan);
        plan.SetUp(BattleInitData.Get());
        BattleInitData.Get().SetSkipPreBattle(!m_Options.Scout);
        if (m_Options.AttackerName is { } name)
            BattleInitData.Get().SetAttackerName(name);
        if (BattleInitData.Get().IsPvp() && plan.Invader != null)
            ServerInterface.Get()!.StartPvp();
        yield return Lesson.Find(plan.Map) is { } lesson ? Lesson.Enter(lesson) : Enter(GameMode.Battle);
        yield return Wait.Until(static () => BattleTimer.Get() is { IsDoneLoading: true });

        // Seeded only now, because the loading before takes a different number of frames each time.
        if (m_Options.Seed is { } seed)
        {
            Rng.Shared.Seed(seed);
            Time.AlignTicks();
        }

        VictoryConditions victory = VictoryConditions.Get()!;
        if (m_Options.Auto && TutorialManager.Get() != null)
            victory.Object.Add<LessonReader>();
        if (m_Options is { Auto: true, Sensible: true })
            victory.Object.Add<SensibleAttacker>();
        else if (m_Options.Auto)
            victory.Object.Add<ScriptedAttacker>().LandingsLeft = m_Options.Landings;
        yield return Watch(static () => RecordManager.Instance?.Seconds ?? 0, () => victory.Ending != BattleEnding.None || !victory.Exists());

        Conclude(victory.Ending.ToString());
        yield return WaitForServer();

        // The last leg of each unit's path is recorded only once the unit has stopped.
        if (m_Options.RecordFile is { } file)
            RecordManager.Instance?.GetReplayData().Save(Path.GetFullPath(file));
    }

    private IEnumerator PlayReplay(IEnumerator? logIn, string file)
    {
        yield return logIn;
        ReplayData? replay = ReplayData.Load(file, ReplayDownloader.DEPRESSED_FILE_FULLPATH);
        if (!ReplayManager.TrySetCurrent(replay, static () => GameFlowManager.SetGameModeInternal(GameMode.Base)))
            yield break;
        BattleInitData battle = BattleInitData.Get();
        if (!battle.IsPvp())
            yield return PrepareAccount(new FightPlan(new FightOptions { Row = battle.GetPveDataID() }));
        yield return Enter(GameMode.Replay);

        ReplayManager player = World.First<ReplayManager>()!;
        yield return Watch(() => player.Seconds, () => player.Seconds >= battle.GetBattleTime() + REPLAY_OVERRUN || !player.Exists());
        Conclude(REPLAY_ENDING);
    }

    private IEnumerator Watch(Func<float> clock, Func<bool> isOver)
    {
        IsFighting = true;
        do
        {
            yield return Wait.FrameEnd;
            Seconds = clock();
            CountUnits();
        }
        while (!isOver());
        IsFighting = false;
    }

    private void CountUnits()
    {
        if (UnitManager.Get() is not { } units)
            return;
        // Some units are removed in the frame of their death.
        foreach (Unit unit in m_Alive)
            NoteDeath(unit);
        m_Alive.Clear();
        foreach (Unit? unit in units.GetUnitList())
        {
            if (unit == null)
                continue;
            if (!NoteDeath(unit))
                m_Alive.Add(unit);
            if (unit.GetCurrentAction() is DespawnAction2)
                m_Leaving.Add(unit.GetID());
        }

        m_PeakUnits = Math.Max(m_PeakUnits, m_Alive.Count);
    }

    /// <returns>False if the unit is alive.</returns>
    private bool NoteDeath(Unit unit)
    {
        if (!unit.GetHealth().IsDead())
            return false;
        m_Deaths.TryAdd(unit.GetID(), new Death(unit.GetData().m_Name, unit.GetPosition(), Seconds));
        return true;
    }

    private void Conclude(string ending)
    {
        Result = new FightResult(BattleStats.StarsEarned, BattleInitData.Get().GetBattleTime(), ending, m_Deaths.Count, m_PeakUnits, 0, 0);
        Log.Info($"[Fight] {Result}");
    }

    private void CountErrors(string text, string stack, LogKind kind)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            Errors++;
    }

    /// <param name="Card">Without the level.</param>
    /// <param name="Position">At the end of the frame in which it died.</param>
    /// <param name="Seconds">As <see cref="Fight.Seconds"/>.</param>
    public readonly record struct Death(string Card, Vector3 Position, float Seconds);
}
