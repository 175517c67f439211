using Ironvale.Game.Core;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Takes sequences of pictures of effects, and of buildings that fall, one after another on an empty island.</summary>
internal static class BlastRun
{
    /// <summary>Seconds until nothing of an effect is left in the air.</summary>
    private const double PAUSE = 3;

    /// <summary>Metres between units that are affected.</summary>
    private const float SPACING = 4.5f;

    public static int Run(Options options)
    {
        string folder = Directory.CreateDirectory(options["to"] ?? ".").FullName;
        string[] names = options["show"]!.Split(',');
        string[] targets = options["on"]?.Split(',') ?? [];
        string[] cards = [.. targets, .. names.Where(static name => name.Split('_')[0] is not ("FX" or "Status"))];
        TestRange range = BenchRange.Open(options);
        BenchRange.Load(range, cards.Length > 0 ? cards : ["Troop_Deckhand01"]);
        foreach (string name in names)
        {
            TopDownCameraManager.SnapView(
                TestRange.Center + new Vector3(GameView.Away.X, 0, GameView.Away.Y) * 1.5f, (float)options.GetSeconds("distance", 24));
            BenchRange.Play(.3);
            if (targets.Length > 0)
                Affect(targets, name);
            else
                Begin(name, (float)options.GetSeconds("left", 0));
            BenchRange.Film(Path.Combine(folder, name), options.GetSeconds("every", .1), options.GetSeconds("until", 1.6));
            TestRange.Clear();
            Graphics.ShowsWorld = false;
            BenchRange.Play(PAUSE);
        }

        return 0;
    }

    /// <summary>Shows an effect or a status on units that stand beside each other.</summary>
    private static void Affect(string[] cards, string name)
    {
        for (int i = 0; i < cards.Length; i++)
        {
            Vector3 place = TestRange.Center + new Vector3(GameView.Away.Y, 0, -GameView.Away.X) * ((i - (cards.Length - 1) / 2f) * SPACING);
            foreach (Unit unit in TestRange.Spawn(cards[i], Team.Attacker, place))
            {
                if (Resources.Find<FXStatusData>(name) is { } status)
                    World.Copy(status).StartFX(unit);
                else
                    FXManager.Spawn(Resources.Find<Template>(name), unit.GetRootTransform(), child: true, autoLifetime: true, unit);
            }
        }
    }

    /// <param name="left">The share of its health that a building keeps.</param>
    private static void Begin(string name, float left)
    {
        if (Resources.Find<Template>(name) is { } effect && name.StartsWith("FX_", StringComparison.Ordinal))
        {
            FXManager.Spawn(effect, TestRange.Center, Quaternion.Identity, null, autoLifetime: true);
            return;
        }

        Unit[] building = TestRange.Spawn(name, Team.Defender, TestRange.Center);
        BenchRange.Play(.5);
        float damage = left > 0 ? building[0].GetHealth().GetMaxHealth() * (1 - left) : AttackInfo.FATAL;
        HitManager.ApplyHit(new Hit(null, building[0], new AttackInfo(damage)));
    }
}
