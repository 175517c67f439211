using Ironvale.Game.Developer;

namespace Ironvale.Bench.Rates;

/// <summary>The test range at one frame rate, and what has been measured there.</summary>
internal sealed class RateTrial : IDisposable
{
    private const float ENDLESS_HEALTH = 1e6f;

    private readonly TestRange m_Range;

    public RateTrial(int rate)
    {
        Rate = rate;
        Host.Start(new HostOptions { Headless = true, Seed = 1 });
        Log.Line += (text, _, kind) => Errors.UnionWith(kind >= LogKind.Error ? [text] : []);
        GameWorld.RegisterMaterials();
        m_Range = TestRange.Open();
        WaitWithoutTime(() => m_Range.IsReady);
    }

    public int Rate { get; }

    public Dictionary<string, Measure> Measures { get; } = [];

    public HashSet<string> Errors { get; } = [];

    public static Vector3 At(float x, float z) => TestRange.Center + new Vector3(x, 0, z);

    public void Step(Action? eachFrame = null)
    {
        eachFrame?.Invoke();
        Host.Step(1.0 / Rate);
    }

    public void Run(double seconds, Action? eachFrame = null)
    {
        for (int i = 0; i < Math.Round(seconds * Rate); i++)
            Step(eachFrame);
    }

    public Unit[] Spawn(string card, Team team, Vector3 position, int rank = RankupData.NO_RANK)
    {
        RoutineHandle loading = m_Range.Run(TestRange.Load(card));
        WaitWithoutTime(() => !loading.Running);
        return TestRange.Spawn(card, team, position, rank);
    }

    /// <summary>It does nothing and survives everything.</summary>
    public Unit SpawnDummy(Team team, Vector3 position)
    {
        Unit dummy = Spawn("Training_Dummy01", team, position)[0];
        dummy.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        return dummy;
    }

    /// <summary>Removes all units, and starts the random numbers and ticks anew.</summary>
    public void Clear()
    {
        TestRange.Clear();
        Run(1);
        Rng.Shared.Seed(1);
        Time.AlignTicks();
    }

    public void Dispose() => Host.Dispose();

    /// <summary>Loading takes as long as the machine needs, so no game time passes meanwhile.</summary>
    public static void WaitWithoutTime(Func<bool> condition)
    {
        for (DateTime end = DateTime.UtcNow.AddMinutes(2); !condition();)
        {
            if (DateTime.UtcNow > end)
                throw new TimeoutException("Loading never ended");
            Thread.Sleep(1);
            Host.Step(0);
        }
    }
}
