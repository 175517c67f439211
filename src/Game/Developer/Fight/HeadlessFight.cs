using System.Diagnostics;

namespace Ironvale.Game.Developer;

/// <summary>
/// Steps a fight as fast as the machine can. No game time passes while anything loads or the server is being waited for,
/// so the battle doesn't depend on how long those take.
/// </summary>
public static class HeadlessFight
{
    public const double STEP = 1 / 30.0;

    /// <summary>An error in a per-frame hook would otherwise repeat for the whole battle.</summary>
    private const int MAX_ERRORS = 50;

    private static readonly TimeSpan s_LongestWait = TimeSpan.FromMinutes(2);

    /// <summary>Returns when the fight is over, has failed or the host quits.</summary>
    /// <param name="fight">A fight that has been started.</param>
    /// <param name="step">Seconds of game time in a frame of combat.</param>
    public static FightResult Run(Fight fight, double step = STEP)
    {
        var logic = new Stopwatch();
        var waiting = Stopwatch.StartNew();
        int frames = 0;
        while (!fight.IsOver && !Host.Quitting && !HasFailed(fight, waiting.Elapsed))
        {
            // Requests time out by the clock, which may leap meanwhile: a fight runs much faster, and the machine may pause the process.
            WebTransfer.WaitForAll();
            if (!fight.IsFighting)
            {
                Thread.Sleep(1);
                Host.Step(0);
                continue;
            }

            logic.Start();
            Host.Step(step);
            logic.Stop();
            frames++;
            waiting.Restart();
        }

        FightResult result = fight.Result ?? new FightResult(0, (float)(frames * step), nameof(BattleEnding.None), 0, 0, 0, fight.Errors);
        return result with { LogicMs = logic.Elapsed.TotalMilliseconds / Math.Max(frames, 1) };
    }

    private static bool HasFailed(Fight fight, TimeSpan waited)
    {
        if (waited < s_LongestWait)
            return fight.Errors > MAX_ERRORS || (!fight.IsFighting && UI.ServerScreen.IsOpen());
        Log.Error($"[Fight] Gave up waiting for {string.Join(", ", LoadingManager.Get().Loading.DefaultIfEmpty("the server"))}");
        return true;
    }
}
