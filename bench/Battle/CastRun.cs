/*
 * Lines up soldiers and heroes on the test range and photographs them, once as attackers and once
 * as defenders. Run chooses and loads the cards, and Show spawns them, lets them land, takes the
 * picture and clears the range for the next one. For attackers it also prints the triangles of
 * each model.
 */
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>
/// Takes pictures of all soldiers and heroes as they look in battles: the player's, and the same as enemies. Of chosen kinds, each card gets its own.
/// </summary>
internal static class CastRun
{
    /// <summary>
    /// Units in one row of the group picture.
    /// </summary>
    private const int COLUMNS = 6;
    private const float SPACING = 2.9f;

    /// <summary>How many double steps it takes them to land.</summary>
    private const int LANDING = 20;

    /// <summary>
    /// Beginnings of the card names that are shown if no kinds are chosen.
    /// </summary>
    private static readonly string[] s_People = ["Troop_", "Hero_"];

    public static int Run(Options options)
    {
        string folder = options["to"] ?? ".";
        Directory.CreateDirectory(folder);
        TestRange range = BenchRange.Open(options);
        string[]? kinds = options["kinds"]?.Split(',');
        // Takes a single level of each card, so that none appears twice at different strengths.
        string[] cards = [.. SoldierDB.GetValues().Where(static card => card.m_Level == 5).Select(static card => card.m_FullName)
            .Where(card => (kinds ?? s_People).Any(kind => card.StartsWith(kind, StringComparison.Ordinal)))];
        BenchRange.Load(range, cards);
        foreach (Team team in (ReadOnlySpan<Team>)[Team.Attacker, Team.Defender])
        {
            // Without chosen kinds there are two pictures in all, one for each team; with them
            // there are two for each card and no group picture.
            if (kinds == null)
                Show(cards, team, Path.Combine(folder, $"{team}.png"), options);
            foreach (string card in kinds == null ? [] : cards)
                Show([card], team, Path.Combine(folder, $"{team}-{card}.png"), options);
        }

        return 0;
    }

    private static void Show(string[] cards, Team team, string file, Options options)
    {
        for (int i = 0; i < cards.Length; i++)
        {
            // A single card stands in the middle. In a group, card 7 is the second of the second
            // row: (1 - 2.5) * 2.9 = -4.35 in X and (1.5 - 1) * 2.9 = 1.45 in Z.
            Vector3 place = cards.Length == 1 ? Vector3.Zero : new Vector3(i % COLUMNS - (COLUMNS - 1) / 2f, 0, 1.5f - i / COLUMNS) * SPACING;
            // The turn varies from 180 to 269 degrees but is fixed by the index, so pictures can
            // be compared between runs: card 2 gets 180 + 134 % 90 = 224.
            Unit unit = UnitManager.Get()!.SpawnSingle(
                TestRange.Center + place, Maths.Euler(0, 180 + i * 67 % 90, 0), NameId.Of(cards[i]), RankupData.NO_RANK, team)!;
            if (team == Team.Attacker)
                Console.WriteLine($"{cards[i],-26}{CountTriangles(unit)}");
        }

        TopDownCameraManager.SnapView(TestRange.Center, (float)options.GetSeconds("distance", 42));
        // Twenty double steps make 1.33 seconds of the game.
        for (int i = 0; i < LANDING; i++)
            Host.Step(2 * BenchRange.STEP);
        Display.Capture(file);
        // The units stay for one more frame after the capture, and the cleared range gets a frame
        // before the next units come.
        Host.Step(BenchRange.STEP);
        TestRange.Clear();
        Host.Step(BenchRange.STEP);
    }

    /// <summary>Lists the triangles of a unit's model and of its simpler versions.</summary>
    private static string CountTriangles(Unit unit) => string.Concat(unit.Object.GetAllBelow<SkinnedRenderer>()
        .Select(static model => model.Model?.Whole).OfType<Mesh>().SelectMany(static mesh => mesh.Levels.Select(static level => level.Triangles).Prepend(mesh.Triangles()))
        .Select(static triangles => $"{triangles.Length / 3,6}"));
}
