using System.Globalization;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>Clicks through the screens like a patient player, and sits through whatever the game shows by itself.</summary>
internal sealed class Controls
{
    /// <summary>Seconds of game time.</summary>
    private const double PATIENCE = 20, QUIET_TIME = 1, WALLET_INTERVAL = .5, SECONDS_PER_LINE = 2;

    /// <summary>Returns null, and the reason, while the target can't be clicked.</summary>
    private delegate Vector2? FindPoint(out string reason);

    private readonly PlayHost m_Host;
    private readonly Faction m_Side;
    private readonly WalletWatch m_Wallet;
    private string? m_Error;

    public Controls(PlayHost host, Faction side)
    {
        m_Host = host;
        m_Side = side;
        m_Wallet = new WalletWatch(host);
        host.Logged += (text, stack, kind) => m_Error ??= kind >= LogKind.Error ? $"Logged: {text}\n{stack}" : null;
    }

    public DateTime Now => m_Host.Now;

    /// <summary>The tips that come after the tutorial leave the player free once they only point at something.</summary>
    private static bool IsTutorialPlaying => TutorialManager.IsOnRails()
        || (TutorialChunkPlayer.IsBaseTutorialComplete() ? TutorialChunkPlayer.IsGuiding() : TutorialChunkPlayer.IsPlaying());

    private static bool IsFree =>
        !Game.UI.Util.IsAnyMenuOpenOrQueued() && !ScreenManager.Get().IsQuestionOpen && IsOpen(ScreenType.NonCombatHUD)
        && !IsOpen(ScreenType.AllianceUI) && !IsOpen(ScreenType.SpeedUp) && !IsOpen(ScreenType.BuildingContext) && !IsOpen(ScreenType.WorldMapContextMenu);

    /// <summary>Reads the server's record of the player.</summary>
    public T Look<T>(Func<Standing, T> read) => m_Host.Look((player, _) => read(player));

    public static bool IsOpen(ScreenType screen) => ScreenManager.Get().IsScreenOpen(screen);

    public static bool IsShown(string path) => WalkTargets.Find(path) != null;

    public static void Note(string action) => Log.Info($"[Play] {action}");

    /// <summary>Starts in the given mode with nothing open, and starts again if the game interrupts.</summary>
    public void Do(GameMode mode, Action chore)
    {
        const int ATTEMPTS = 8;
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                GoTo(mode);
                chore();
                Settle();
                return;
            }
            catch (Interruption) when (attempt < ATTEMPTS)
            {
                Note("interrupted");
            }
        }
    }

    /// <summary>Closes whatever is open, until the game has been quiet for a moment and agrees with the server.</summary>
    public void Settle()
    {
        for (double quiet = 0, escapes = 0; quiet < QUIET_TIME || m_Wallet.IsInDoubt; quiet += WALLET_INTERVAL)
        {
            if (SitThroughShows() | FollowTutorial() | ClaimCalendar())
            {
                quiet = 0;
            }
            else if (!IsFree)
            {
                if (++escapes > PATIENCE / WALLET_INTERVAL)
                    throw Stuck("Escape doesn't lead out");
                Press(Key.Escape);
                quiet = 0;
            }

            Idle(WALLET_INTERVAL);
            m_Wallet.Check(WALLET_INTERVAL);
        }
    }

    public void Click(string path) => Click(() => WalkTargets.Find(path), path);

    public void ClickGround(Vector3 place)
    {
        string target = string.Create(CultureInfo.InvariantCulture, $"world:{place.X},{place.Z}");
        Click((out string reason) => WalkTargets.PointOf(target, isDrop: false, out reason), target);
    }

    public void Click(SceneObject target) => Click(() => target.Exists() && target.ActiveInTree ? target : null, target.Path);

    /// <summary>Replaces moving the camera to the building and clicking it.</summary>
    public void Select(PlayerBuilding building)
    {
        TopDownCameraManager.Pan(building.GetPosition(), 10);
        PlayerBaseMoveManager.Instance!.SelectBuilding(building);
        Idle(.5);
    }

    /// <summary>Clicks for as long as there is such a button, with time for its reward to arrive.</summary>
    public void CollectAll(string path)
    {
        const int MOST = 30;
        for (int clicks = 0; FindUsable(path) != null; clicks++)
        {
            if (clicks > MOST)
                throw Stuck($"{path} never runs out");
            try
            {
                Click(() => FindUsable(path), path);
            }
            catch (PlayFault) when (FindUsable(path) == null)
            {
                // The page has closed by itself after its last reward.
                return;
            }

            do
                Idle(2);
            while (SitThroughShows() || LoadingScreenManager.Instance!.IsOverlayActive && ++clicks < MOST);
        }
    }

    public void Click(Vector2 point)
    {
        Input.Inject.Click(point);
        FinishInput();
    }

    /// <summary>Steps until everything in <see cref="Input.Inject"/> is done.</summary>
    public void FinishInput()
    {
        while (Input.Inject.IsBusy)
            Step();
        Step();
    }

    public void Press(Key key)
    {
        Input.Inject.Press(key);
        FinishInput();
    }

    /// <summary>Steps until the condition holds. Crates, celebrations and conversations don't count as waiting.</summary>
    /// <exception cref="Interruption">A tip or a popup has taken over.</exception>
    public void Await(Func<bool> test, string what, double seconds = PATIENCE)
    {
        bool wasShown = false;
        for (double waited = 0; !test(); waited += PlayHost.FRAME)
        {
            wasShown |= SitThroughShows();
            if (FollowTutorial() && !GameFlowManager.InBattle())
                throw new Interruption();
            if (waited > seconds)
                throw wasShown ? new Interruption() : Stuck($"Waited in vain for {what}");
            Step();
        }
    }

    public void Idle(double seconds)
    {
        for (double idled = 0; idled < seconds; idled += PlayHost.FRAME)
            Step();
    }

    /// <summary>Lets time pass without running its frames.</summary>
    public void Skip(TimeSpan time)
    {
        m_Host.Pass(time);
        Idle(1);
    }

    /// <returns>Whether there was a load, a crate, a celebration or a conversation.</returns>
    public bool SitThroughShows()
    {
        const double LONGEST = 300;
        DateTime start = Now;
        while (TakeShowStep())
        {
            if ((Now - start).TotalSeconds > LONGEST)
                throw Stuck("A load or a show doesn't end");
            Idle(.2);
        }

        return Now > start;
    }

    /// <returns>Whether the tutorial or one of its later tips was playing.</returns>
    public bool FollowTutorial()
    {
        bool IsLeading() => TutorialManager.Get()?.IsInitialized() != true || IsTutorialPlaying;
        if (!IsLeading())
            return false;
        for (var follower = new TutorialFollower(m_Side) { SecondsPerLine = SECONDS_PER_LINE }; IsLeading(); Step())
            follower.NextGesture()?.Perform();
        return true;
    }

    private static SceneObject? FindUsable(string path) => World.FindAll(path).FirstOrDefault(static button => button.Get<Control>()?.IsUsable == true);

    private static PlayFault Stuck(string what) => new($"{what}, in {string.Join(", ", ProgressWatch.Places)}");

    private void GoTo(GameMode mode)
    {
        Settle();
        if (GameFlowManager.GetMode() == mode)
            return;
        Click("NonCombatHUD/LowerRight/Right");
        Await(() => GameFlowManager.GetMode() == mode, $"mode {mode}");
        Settle();
    }

    private void Click(Func<SceneObject?> find, string name) => Click(
        (out string reason) =>
        {
            reason = "it isn't shown";
            return find() is { } target ? WalkTargets.PointOf(target, out reason) : null;
        },
        name);

    /// <summary>Waits for a target that is sliding in, moving with the camera or briefly covered.</summary>
    private void Click(FindPoint find, string name)
    {
        string reason = "";
        Vector2? point = null;
        try
        {
            Await(
                () =>
                {
                    Vector2? before = point;
                    point = null;
                    reason = "the game is loading";
                    if (!PlayHost.IsLoading)
                        point = find(out reason);
                    return point is { } now && before is { } then && Vector2.Distance(now, then) < 1;
                },
                name);
        }
        catch (PlayFault fault)
        {
            throw new PlayFault($"{fault.Message}: {reason}");
        }

        Note($"click {name}");
        Click(point!.Value);
        Idle(.3);
    }

    private bool TakeShowStep()
    {
        if (PlayHost.IsLoading)
            return TutorialPrompts.Find(m_Side) is not { } story || Perform(story);
        if (IsTutorialPlaying)
            return false;
        if (CargoManager.IsCargoSequenceActive)
        {
            if (!TryClick("Final/Buttons/Exit"))
                Press(Key.Escape);
            return true;
        }

        if (IsOpen(ScreenType.PlayerProgression))
        {
            if (!TryClick("Details/Reward/Open"))
                Press(Key.Escape);
            return true;
        }

        return TryClick("Conversation/Next");
    }

    private bool ClaimCalendar()
    {
        if (!IsOpen(ScreenType.LoginReward) || LoginRewardScreen.Get()!.CanClose())
            return false;
        const string COLLECT = "LoginReward/Page/ClaimAll/Collect";

        // Escape takes the open gifts, too, also from the mail beside them.
        if (FindUsable(COLLECT) == null)
            Press(Key.Escape);
        else
            CollectAll(COLLECT);
        return true;
    }

    private bool TryClick(string path) =>
        WalkTargets.Find(path) is { } target && WalkTargets.PointOf(target, out _) is { } point && Perform(Gesture.Click(point));

    private bool Perform(Gesture gesture)
    {
        gesture.Perform();
        FinishInput();
        return true;
    }

    private void Step()
    {
        m_Host.Step();
        if (m_Error is not { } error)
            return;
        m_Error = null;
        throw new PlayFault(error);
    }
}
