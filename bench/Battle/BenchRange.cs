/*
 * Opens the test range and moves it on by hand, as its time passes through Host.Step. Callers open
 * it, load the cards they want to spawn, and then let time pass with Play or take pictures with
 * Film. Waiting for the range or for cards also runs frames, through StepUntil.
 */
using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>The test range in a window, with nothing of the game around it.</summary>
internal static class BenchRange
{
    /// <summary>Seconds in a frame.</summary>
    public const double STEP = 1 / 30.0;

    public static TestRange Open(Options options)
    {
        Types.Add(typeof(DeveloperScenes).Assembly);
        Display.VerticalSync = false;
        Graphics.Supersampling = options.GetNumber("samples", 1);
        GameWorld.Register();
        GameWorld.RegisterMaterials();
        _ = AudioManager.Instance;
        var range = TestRange.Open();
        StepUntil(() => range.IsReady);
        return range;
    }

    public static void Load(TestRange range, string[] cards)
    {
        bool isLoaded = false;
        // Finish yields the loading first and calls back after it, so the flag is set once the
        // whole loading has ended.
        range.Run(Finish(TestRange.Load(cards), () => isLoaded = true));
        StepUntil(() => isLoaded);
    }

    /// <summary>Takes pictures at an interval, each named after its second.</summary>
    public static void Film(string file, double interval, double seconds)
    {
        Graphics.ShowsWorld = true;
        double next = 0;
        for (double elapsed = 0; elapsed < seconds; elapsed += STEP)
        {
            // Half a step of tolerance absorbs rounding: at an interval of .1, three steps of 1/30
            // may add up to slightly less, and the picture would come a frame late.
            if (elapsed + STEP / 2 >= next)
            {
                Display.Capture(string.Create(CultureInfo.InvariantCulture, $"{file}-{elapsed:0.00}.png"));
                next += interval;
            }

            Host.Step(STEP);
        }
    }

    public static void Play(double seconds)
    {
        // Stopping at half a step keeps a rounding remainder from adding a frame: .3 seconds are 9
        // steps.
        for (double left = seconds; left > STEP / 2; left -= STEP)
            Host.Step(STEP);
    }

    private static System.Collections.IEnumerator Finish(System.Collections.IEnumerator loading, Action finished)
    {
        yield return loading;
        finished();
    }

    private static void StepUntil(Func<bool> isDone)
    {
        while (!isDone())
        {
            Thread.Sleep(1);
            WebTransfer.WaitForAll();
            Host.Step(STEP);
        }
    }
}
