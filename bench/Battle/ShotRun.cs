using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Takes a sequence of pictures of each card's first shot or blow at a target, as large as battles show them.</summary>
internal static class ShotRun
{
    /// <summary>Metres between the shooter and its target.</summary>
    private const float APART = 7;

    /// <summary>Seconds to wait for a shot.</summary>
    private const double PATIENCE = 14;

    public static int Run(Options options)
    {
        string folder = Directory.CreateDirectory(options["to"] ?? ".").FullName;
        string[] cards = options["cards"]!.Split(',');
        string target = options["target"] ?? "Training_Dummy01";
        Team team = options["team"] == "Defender" ? Team.Defender : Team.Attacker;
        Vector3 way = Vector3.Transform(
            new Vector3(GameView.Away.Y, 0, -GameView.Away.X), Maths.Euler(0, (float)options.GetSeconds("turn", 0), 0)) * (APART / 2);
        TestRange range = BenchRange.Open(options);
        BenchRange.Load(range, [.. cards, target]);
        foreach (string card in cards)
        {
            TopDownCameraManager.SnapView(TestRange.Center, (float)options.GetSeconds("distance", 42));
            if (AwaitShot(card, target, team, way))
                BenchRange.Film(Path.Combine(folder, card), options.GetSeconds("every", .066), options.GetSeconds("until", .8));
            else
                Console.WriteLine($"{card} does not attack {target}");
            TestRange.Clear();
            Graphics.ShowsWorld = false;
            BenchRange.Play(2);
        }

        return 0;
    }

    /// <param name="way">From the middle between both to the target: by default to the right, and with <c>--turn</c> so many degrees clockwise of it.</param>
    private static bool AwaitShot(string card, string target, Team team, Vector3 way)
    {
        Team other = team == Team.Attacker ? Team.Defender : Team.Attacker;
        Unit struck = TestRange.Spawn(target, other, TestRange.Center + way)[0];
        TestRange.Spawn(card, team, TestRange.Center - way);
        BenchRange.Play(.5);
        float health = struck.GetHealth().GetCurrentHealth();
        for (double waited = 0; waited < PATIENCE; waited += BenchRange.STEP)
        {
            Host.Step(BenchRange.STEP);
            if (!struck.Exists())
                return false;
            if (World.All<Projectile>().Any() || struck.GetHealth().GetCurrentHealth() < health)
                return true;
        }

        return false;
    }
}
