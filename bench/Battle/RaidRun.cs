/*
 * Measures what the layout of a generated base is worth, by playing the same raids against the
 * base as built and against a copy with its buildings scattered. As a worker, Run gives Workers
 * the raids from ListRaids and plays each with Play; otherwise it collects the outcomes and prints
 * one line for each layout. Battles are grouped by the owner's name alone, so Scatter must change
 * it to keep the two variants apart.
 */
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Shows that layout matters: the same raiders attack a generated base, and its buildings scattered at random.</summary>
internal static class RaidRun
{
    public static int Run(Options options)
    {
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => ListRaids(options), Play);

        Outcome[] outcomes = [.. Workers.Collect<Outcome>(options)];
        foreach (IGrouping<string, Outcome> layout in outcomes.GroupBy(static outcome => outcome.Layout).OrderBy(static layout => layout.Key))
        {
            // The index is the number of stars, so the first entry counts the raids that the base
            // withstood: stars of 0, 0, 2 and 3 print as held 2 of 4, then 0, 1, 1.
            int[] byStars = [.. Enumerable.Range(0, 4).Select(stars => layout.Count(outcome => outcome.Result.Stars == stars))];
            Console.WriteLine($"{layout.Key,-24} held {byStars[0]} of {layout.Count()}; lost with 1, 2, 3 stars: {string.Join(", ", byStars[1..])}; "
                + $"{layout.Average(static outcome => outcome.Result.Seconds):F0} s");
        }

        return outcomes.Any(static outcome => outcome.Result.Errors > 0) ? 1 : 0;
    }

    /// <summary>
    /// Both variants start a new Random from the same seed, and draw squad and landings before
    /// Scatter draws anything, so they face identical raiders. If Scatter drew earlier, the
    /// comparison would break. One base with 50 seeds gives 100 raids.
    /// </summary>
    private static IEnumerable<FightOptions> ListRaids(Options options) =>
        from name in (options["rival"] ?? "Rival_B06_0").Split(',')
        let generated = GeneratedBase.Find(name) ?? throw new ArgumentException($"There is no base {name}")
        let built = BaseSnapshot.Of(DBManager.Tables, generated)
        let raidersHq = built.HqLevel + options.GetNumber("above", 0)
        from isScattered in (bool[])[false, true]
        from seed in Enumerable.Range(1, options.Frames)
        let dice = new Random(seed)
        let squad = TypicalPlayer.ChooseSquad(DBManager.Tables, Factions.OppositeFaction(built.Faction), raidersHq, dice)
        select RaidFight.ToOptions(new RaidOrder
        {
            AttackerName = "",
            Squad = [.. squad.OfType<SoldierData>().Select(static card => card.m_FullName)],
            Spells = [.. squad.OfType<SpellData>().Select(static card => card.m_FullName)],
            Landings = TypicalPlayer.GetRaidLandings(raidersHq, dice.NextDouble()),
            Seed = seed,
            Site = isScattered ? Scatter(built, dice) : built,
        });

    private static BaseSnapshot Scatter(BaseSnapshot site, Random dice)
    {
        DesignTables tables = DBManager.Tables;
        PlacedBuilding[] all =
            [.. site.Buildings.Select(building => new PlacedBuilding(tables.Buildings.Get(NameId.Of(building.Type))!, building.X, building.Z))];
        // Buildings that cannot move or need a slot keep their places, and are listed first so
        // that the others are checked against them.
        List<PlacedBuilding> placed = [.. all.Where(old => !old.Building.CanMove() || AddOnSlots.NeedsSlot(tables, old.Building))];
        foreach (BuildingData row in all.Except(placed).Select(static old => old.Building).OrderByDescending(static row => row.m_GridSize).ToArray())
        {
            // Takes the first free one of up to 1000 random spots; a building that finds none is
            // left out. Next excludes its upper bound, so a radius of 2 gives X from -25 to 19.
            placed.AddRange(Enumerable.Range(0, 1000)
                .Select(_ => new PlacedBuilding(row, dice.Next(-27, 18) + row.m_GridRadius, dice.Next(-29, 27) + row.m_GridRadius))
                .Where(spot => BuildingPlaces.IsFree(tables, row, spot.X, spot.Z, site.AreaLevel, placed, [])).Take(1).ToArray());
        }

        return site with
        {
            OwnerName = site.OwnerName + " scattered",
            Buildings = [.. placed.Select(static (spot, i) => new BaseSnapshot.Building(i + 1, spot.Building.m_FullName, spot.X, spot.Z))],
            Walls = [],
        };
    }

    private static Outcome Play(FightSeries series, FightOptions options) => new(options.Site!.OwnerName, HeadlessFight.Run(series.Start(options)));

    private sealed record Outcome(string Layout, FightResult Result);
}
