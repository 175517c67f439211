/*
 * Opens each chosen camp, challenge and generated base once, and measures in several window shapes
 * what the HUD leaves free. A worker starts the battle and returns one View for each entry of
 * s_Windows, in that order. The collecting side prints them side by side and returns 1 if a battle
 * is hidden in at least one window.
 */
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Battle;

/// <summary>Shows how much of the landing ground and of the base the HUD leaves free when a battle opens, in windows of several shapes.</summary>
internal static class ViewRun
{
    private static readonly (int Width, int Height)[] s_Windows = [(1280, 720), (1920, 1080), (1024, 768)];

    public static int Run(Options options)
    {
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => ListRows(options), Look);

        View[][] battles = [.. Workers.Collect<View[]>(options).OrderBy(static views => views[0].Row)];
        foreach (View[] views in battles)
        {
            string columns = string.Concat(views.Select(static view =>
                $"{view.Width,7}: {view.Ground,3} m² {view.Buildings,5:P0} {view.Headquarters,5:P0}"));
            Console.WriteLine($"{views[0].Row,-14}{columns}{(views.Any(IsHidden) ? "  hidden" : "")}");
        }

        return battles.Any(static views => views.Any(IsHidden)) ? 1 : 0;
    }

    /// <summary>
    /// Only the landing ground decides; the figures for buildings and headquarters are just
    /// printed.
    /// </summary>
    private static bool IsHidden(View view) => view.Ground < OpeningView.ENOUGH_GROUND;

    /// <summary>
    /// Without --camps the condition becomes null != false, which is true, so all rows stay. With
    /// it, any part of an id matches: B1 takes both Camp_B14 and Rival_B12_1.
    /// </summary>
    private static IEnumerable<string> ListRows(Options options) =>
        FightSeries.GetCamps().Concat(FightSeries.GetCamps(PveMapType.Challenge)).Select(static camp => camp.m_ID)
            .Concat(GeneratedBase.All.Select(static generated => generated.Name))
            .Where(id => options["camps"]?.Split(',').Any(id.Contains) != false);

    private static View[] Look(FightSeries series, string row)
    {
        Fight fight = series.Start(new FightOptions { Row = row, Seed = 1 });
        while (!fight.IsFighting)
        {
            WebTransfer.WaitForAll();
            Thread.Sleep(1);
            Host.Step(0);
        }

        return [.. s_Windows.Select(window => Look(row, window.Width, window.Height))];
    }

    private static View Look(string row, int width, int height)
    {
        Display.Resize(width, height);
        // The first wait is for the new window size, the second for the view that ShowBase asks
        // for; measuring sooner could catch panels or camera in motion.
        Settle();
        World.First<UnitHUD>()!.ShowBase();
        Settle();
        return new View(row, width, OpeningView.CountLandingGround(), OpeningView.GetShareOfBuildings(), OpeningView.GetRoomBelowHeadquarters());
    }

    /// <summary>Lets panels and camera come to rest.</summary>
    private static void Settle()
    {
        // Eight steps of half a second make four seconds.
        for (int i = 0; i < 8; i++)
            Host.Step(.5);
    }

    internal sealed record View(string Row, int Width, int Ground, float Buildings, float Headquarters);
}
