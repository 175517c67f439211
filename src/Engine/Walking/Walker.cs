/*
 * Turns a script file into a coroutine that plays it through Input.Inject and the targets
 * WalkTargets resolves. Start parses the file and runs Walk, which takes each step, lets Do turn
 * its command into an iterator, and has Advance drive it, frame by frame, on a stack. A step fails
 * by throwing a WalkException or FormatException, and Walk then hands the message to End.
 * Meanwhile Listen collects logged errors, which don't interrupt the steps but make the walk fail
 * once the last one is done. End sets the exit code and quits.
 */
using System.Collections;
using System.Globalization;

namespace Ironvale.Engine;

/// <summary>
/// Runs a walk: a script of steps, one per line, performed with simulated pointer and keys. It stops at the first failing step or logged
/// error. The program then quits with <see cref="ExitCode"/>.
/// </summary>
public sealed class Walker : Behaviour
{
    private const float TIMEOUT = 30;
    /// <summary>
    /// Number of pointer moves between the start and end of a drag.
    /// </summary>
    private const int DRAG_FRAMES = 12;

    /// <summary>A target that moves less than this in this time counts as stationary.</summary>
    private const float STILL_PIXELS = 1, STILL_SECONDS = .12f;

    /// <summary>
    /// Filled by Listen, emptied by "forgive", and read only after the last step.
    /// </summary>
    private readonly List<string> m_Errors = [];
    /// <summary>
    /// Faults already reported. "forgive" leaves them here, so a forgiven fault isn't logged again.
    /// </summary>
    private readonly HashSet<string> m_Faults = [];
    private WalkOptions m_Options = null!;

    /// <summary>0 unless the walk has failed.</summary>
    public static int ExitCode { get; private set; }

    /// <summary>Seconds of the game for each real one. A walk raises it for long battles; requests time out sooner meanwhile.</summary>
    internal static float Pace { get; private set; } = 1;

    /// <summary>Starts a walk on whatever is currently open.</summary>
    public static void Start(WalkOptions options)
    {
        ExitCode = 0;
        SceneObject walk = World.Create("Walk");
        // Steps may change the scene, and the walk has to outlive that.
        walk.KeepAcrossScenes();
        var walker = walk.Add<Walker>();
        walker.m_Options = options;
        Log.Line += walker.Listen;
        // Read goes through the whole file here, so a file that can't be read throws out of Start
        // before any step runs.
        walker.Run(walker.Walk(WalkStep.Read(File.ReadLines(options.File))));
    }

    /// <summary>
    /// Ends the subscription made in Start; otherwise the log would keep the destroyed walker alive
    /// and go on calling it.
    /// </summary>
    protected internal override void WhenDestroyed() => Log.Line -= Listen;

    private void Listen(string text, string stack, LogKind kind)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            m_Errors.Add(text);
    }

    private IEnumerator Walk(List<WalkStep> steps)
    {
        string? reason = null;
        foreach (WalkStep step in steps)
        {
            Log.Info($"[Walk] {step.Text}");
            // A fresh stack for each step, with the innermost running iterator on top.
            var work = new Stack<IEnumerator>([Begin(step)]);
            // Passes on what the innermost iterator yielded, a null or a wait, so the engine
            // pauses the walk as that iterator asked.
            while (Advance(work, ref reason))
                yield return work.Peek().Current;
            if (reason == null)
                continue;
            yield return End($"Line {step.Line}: {step.Text}\n  {reason}");
            yield break;
        }

        // Logged errors count only here, so a walk can perform all its steps and still end with
        // exit code 1.
        yield return End(m_Errors.Count == 0 ? null : $"{m_Errors.Count} errors in the log, the first: {m_Errors[0]}");
    }

    /// <summary>
    /// Defers Do to the first MoveNext inside Advance. Do reads arguments and throws while it is
    /// building the iterator, so calling it directly from Walk would let a missing argument or a
    /// bad number escape the catch.
    /// </summary>
    private IEnumerator Begin(WalkStep step)
    {
        yield return Do(step);
    }

    /// <summary>Runs to the next yield. Nested iterators run here too, so that their failures are caught.</summary>
    /// <returns>False when the step is done or has failed.</returns>
    private static bool Advance(Stack<IEnumerator> work, ref string? reason)
    {
        try
        {
            while (work.TryPeek(out IEnumerator? part))
            {
                // A finished part is popped and its parent resumes in the same frame, so nesting
                // costs no extra frames.
                if (!part.MoveNext())
                    work.Pop();
                else if (part.Current is IEnumerator inner)
                    work.Push(inner);
                else
                    return true;
            }
        }
        catch (Exception problem) when (problem is WalkException or FormatException)
        {
            // Other exception types aren't caught and leave the walk's coroutine. A set reason
            // tells Walk that false means failure rather than completion.
            reason = problem.Message;
        }

        return false;
    }

    private IEnumerator End(string? reason)
    {
        if (reason != null)
        {
            ExitCode = 1;
            Console.Error.WriteLine(reason);
            // The yield inside Shoot lets a frame pass between the capture and quitting.
            yield return Shoot("failed");
        }

        Host.Quit();
    }

    /// <summary>
    /// Words exclude the command: "drag A to B" gives A, to, B, so the target is word 2 and the
    /// word between is ignored. An argument with spaces, as for "type", needs quotes because only
    /// one word is read.
    /// </summary>
    private IEnumerator Do(WalkStep step) => step.Command switch
    {
        "wait" => Await(step.Word(0), Timeout(step)),
        "gone" => AwaitGone(step.Word(0), Timeout(step)),
        "click" => Click(step.Word(0)),
        "dismiss" => Dismiss(step.Word(0)),
        "drag" => Drag(step.Word(0), step.Word(2)),
        "point" => PointAt(step.Word(0)),
        "press" => Play(() => Input.Inject.Press()),
        "release" => Play(() => Input.Inject.Release()),
        "wheel" => Play(() => Input.Inject.Wheel(Number(step.Word(0)))),
        "type" => Play(() => Input.Inject.Type(step.Word(0))),
        "key" => Play(() => Input.Inject.Press(ToKey(step.Word(0)))),
        "sleep" => Sleep(Number(step.Word(0))),
        "elapse" => Elapse(Number(step.Word(0))),
        "pace" => Play(() => Pace = Number(step.Word(0))),
        "shot" => Shoot(step.Word(0)),
        "expect" => Expect(step.Word(0), step.Word(1)),
        "clock" => MoveClock(step.Word(0)),
        "give" => Give(step.Word(0), (int)Number(step.Word(1)), (int)Number(step.Word(2))),
        "follow" => m_Options.Follow?.Invoke(step.Words, Capture) ?? throw new WalkException("This game points nowhere"),
        "inspect" => Inspect(),
        "compile" => Play(GpuPrograms.CompileAll),
        "hold" => Hold(),
        "forgive" => AcceptErrors(),
        _ => throw new WalkException("Unknown command"),
    };

    /// <summary>
    /// An optional second argument gives the seconds: "wait Menu 5" waits up to 5, "wait Menu" up
    /// to 30.
    /// </summary>
    private static float Timeout(WalkStep step) => step.Words.Length > 1 ? Number(step.Words[1]) : TIMEOUT;

    /// <summary>
    /// The invariant culture makes "0.5" mean the same on every machine. Text that isn't a number
    /// throws a FormatException, which fails the step.
    /// </summary>
    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    private static Key ToKey(string name) =>
        Enum.TryParse(name, ignoreCase: true, out Key key) ? key : throw new WalkException($"Unknown key \"{name}\"");

    /// <summary>
    /// Tests before looking at the time, so a condition that already holds costs no frame. The
    /// reason is a function because it must describe the state at the timeout, not at the call.
    /// </summary>
    private static IEnumerator Until(Func<bool> test, float seconds, Func<string> reason)
    {
        double end = Time.RealNow + seconds;
        while (!test())
        {
            if (Time.RealNow > end)
                throw new WalkException(reason());
            yield return null;
        }
    }

    /// <summary>
    /// Being visible is enough here; the object may still be covered or ignore input, which only
    /// the pointer commands check.
    /// </summary>
    private static IEnumerator Await(string path, float seconds) =>
        Until(() => WalkTargets.Find(path) != null, seconds, () => $"{path} has not appeared within {seconds} s");

    private static IEnumerator AwaitGone(string path, float seconds) =>
        Until(() => WalkTargets.Find(path) == null, seconds, () => $"{path} is still visible");

    private static IEnumerator Expect(string path, string text)
    {
        string found = "";
        return Until(
            () =>
            {
                // Joins the texts below the object with spaces, so separate texts "Level" and "5"
                // match "level 5". The last result is kept for the failure message.
                found = string.Join(" ", WalkTargets.Find(path)?.GetAllBelow<Text>().Select(part => part.Value) ?? []);
                return found.Contains(text, StringComparison.OrdinalIgnoreCase);
            },
            TIMEOUT,
            () => $"{path} says \"{found}\"");
    }

    private static IEnumerator Play(Action order)
    {
        order();
        while (Input.Inject.IsBusy)
            yield return null;
        // One more frame passes even if the order injected nothing, as with "pace".
        yield return null;
    }

    private static IEnumerator Click(string target)
    {
        Vector2 point = default;
        // An iterator can't return a value, so the point arrives through the callback, before the
        // next line runs.
        yield return FindPoint(target, found => point = found);
        yield return Play(() => Input.Inject.Click(point));
    }

    private static IEnumerator PointAt(string target)
    {
        Vector2 point = default;
        yield return FindPoint(target, found => point = found);
        yield return Play(() => Input.Inject.Move(point));
    }

    /// <summary>Clicks something for as long as it is visible, such as the pages of a conversation.</summary>
    private static IEnumerator Dismiss(string target)
    {
        // Succeeds at once if nothing is visible. The 30 seconds cover all clicks together, not
        // each one.
        for (double end = Time.RealNow + TIMEOUT; WalkTargets.Find(target) != null;)
        {
            if (Time.RealNow > end)
                throw new WalkException($"{target} is still visible");
            // A target that is covered or ignoring input is skipped for this round and tried again
            // after the pause.
            if (WalkTargets.PointOf(target, isDrop: false, out _) is { } point)
                yield return Play(() => Input.Inject.Click(point));
            yield return Sleep(.2f);
        }
    }

    private static IEnumerator Drag(string from, string to)
    {
        Vector2 start = default, end = default;
        yield return FindPoint(from, found => start = found);
        yield return Play(() => Input.Inject.Move(start));
        yield return Play(() => Input.Inject.Press());
        // Looks for the destination only once the button is down, so its position is the one that
        // holds during the drag.
        yield return FindPoint(to, found => end = found, isDrop: true);
        for (int i = 1; i <= DRAG_FRAMES; i++)
            Input.Inject.Move(Vector2.Lerp(start, end, (float)i / DRAG_FRAMES));
        yield return Play(() => Input.Inject.Release());
    }

    /// <summary>Like a player, waits for a target that is sliding in, moving with the camera or briefly covered.</summary>
    private static IEnumerator FindPoint(string target, Action<Vector2> found, bool isDrop = false)
    {
        string reason = "";
        // Farther away than any real point, so the first one found counts as a move and starts the
        // clock.
        Vector2 place = new(float.MaxValue);
        double since = 0;
        return Until(
            () =>
            {
                if (WalkTargets.PointOf(target, isDrop, out reason) is not { } point)
                    return false;
                reason = $"{target} doesn't keep still";
                // Compares with the place where the clock last started, not with the previous
                // frame, so slow drift adds up: at 0.4 pixels a frame, the third frame is 1.2 away
                // and restarts the wait.
                if (Vector2.Distance(point, place) > STILL_PIXELS)
                {
                    place = point;
                    since = Time.RealNow;
                }
                // Called on each try that has a point, so the caller ends up with the latest one.
                found(point);
                return Time.RealNow - since >= STILL_SECONDS;
            },
            TIMEOUT,
            () => reason);
    }

    private static IEnumerator Sleep(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
    }

    /// <summary>Waits in game time, so that a series of screenshots is evenly spaced however slowly it is drawn.</summary>
    private static IEnumerator Elapse(float seconds)
    {
        yield return Wait.Seconds(seconds);
    }

    /// <summary>Waits for Enter on the standard input, so that an external process can act meanwhile.</summary>
    private static IEnumerator Hold()
    {
        // Reads on another thread because a blocking read here would stop the frames. The end of
        // the input completes it as well.
        Task<string?> line = Task.Run(Console.In.ReadLine);
        yield return Wait.Until(() => line.IsCompleted);
    }

    /// <summary>Marks the errors logged so far as expected.</summary>
    private IEnumerator AcceptErrors()
    {
        m_Errors.Clear();
        yield return null;
    }

    private IEnumerator Shoot(string name)
    {
        Capture(name);
        yield return null;
    }

    /// <summary>
    /// Separate from Shoot so that "follow" can take screenshots through a plain action, without
    /// yielding.
    /// </summary>
    private void Capture(string name)
    {
        Directory.CreateDirectory(m_Options.Shots);
        Display.Capture(Path.Combine(m_Options.Shots, name + ".png"));
    }

    /// <summary>Logs each text that can't be read and each button that can't be clicked, once a walk.</summary>
    private IEnumerator Inspect()
    {
        // Add returns false for a known fault, which filters out repeats. The logged errors reach
        // Listen, so a fault fails the walk at its end unless a later "forgive" clears it.
        foreach (string fault in LayoutAudit.FindFaults().Concat(m_Options.Inspect?.Invoke() ?? []).Where(m_Faults.Add))
            Log.Error($"[Layout] {fault}");
        yield return null;
    }

    /// <summary>
    /// Not an iterator itself, so a missing option throws while Do runs. Do cuts off fractions: an
    /// amount of 2.9 grants 2.
    /// </summary>
    private IEnumerator Give(string name, int amount, int level)
    {
        Action<string, int, int> give = m_Options.Give ?? throw new WalkException("This game grants nothing");
        return Play(() => give(name, amount, level));
    }

    /// <summary>Accepts "+8m", "+2h", "+1d" or "+30s".</summary>
    private IEnumerator MoveClock(string by)
    {
        // For "+8m" the number is 8 and the last character, m, selects minutes.
        float number = Number(by[..^1].TrimStart('+'));
        TimeSpan time = by[^1] switch
        {
            's' => TimeSpan.FromSeconds(number),
            'm' => TimeSpan.FromMinutes(number),
            'h' => TimeSpan.FromHours(number),
            'd' => TimeSpan.FromDays(number),
            _ => throw new WalkException("Write +30s, +8m, +2h or +1d"),
        };
        Action<TimeSpan> move = m_Options.MoveClock ?? throw new WalkException("Only a developers' server has a clock that can be moved");
        // Without an IsServerBusy function the test holds at once and nothing is awaited.
        yield return Until(() => m_Options.IsServerBusy?.Invoke() != true, TIMEOUT, static () => "The server does not answer");
        move(time);
        yield return null;
    }
}
