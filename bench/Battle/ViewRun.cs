using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Battle;

/// <summary>Shows how much of the landing ground and of the base can be seen when a battle opens, between the panels of the HUD.</summary>
internal static class ViewRun
{
    /// <summary>Square metres of free landing ground below which a player would have to look for it.</summary>
    private const int ENOUGH_GROUND = 60;

    private const int MAP_RADIUS = 48;

    private static readonly (int Width, int Height)[] s_Sizes = [(1280, 720), (1920, 1080), (1024, 768)];

    public static int Run(Options options)
    {
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => ListRows(options), Look);

        View[] views = [.. Workers.Collect<View[]>(options).SelectMany(static views => views)];
        Console.WriteLine($"{"m² of landing ground in view, buildings in view, metres to the camera",-40}");
        foreach (IGrouping<string, View> battle in views.GroupBy(static view => view.Row).OrderBy(static battle => battle.Key))
        {
            string line = string.Concat(battle.Select(static view => $"{view.Width,6}: {view.Ground,4} {view.Buildings,4:P0} {view.Distance,3:F0}"));
            Console.WriteLine($"{battle.Key,-16}{line}{(battle.Any(IsHidden) ? "  hidden" : "")}");
        }

        return views.Any(IsHidden) ? 1 : 0;
    }

    private static bool IsHidden(View view) => view.Ground < ENOUGH_GROUND;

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

        return [.. s_Sizes.Select(size => Look(row, size.Width, size.Height))];
    }

    private static View Look(string row, int width, int height)
    {
        Display.Resize(width, height);
        Settle();
        World.First<UnitHUD>()!.ShowBase();
        Settle();
        BuildingUnit[] buildings = [.. UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>().Where(static building => !BraskUtil.IsWall(building))];
        return new View(
            row, width, CountGround(), (float)buildings.Count(static building => IsInView(building.GetPosition())) / buildings.Length,
            TopDownCameraManager.GetCamera()!.Transform.Position.Y / MathF.Sin(50 * MathF.PI / 180));
    }

    /// <summary>Long frames end the camera's movement before the battle has gone on for long.</summary>
    private static void Settle()
    {
        for (int i = 0; i < 8; i++)
            Host.Step(.5);
    }

    private static int CountGround()
    {
        DeployZoneManager zones = DeployZoneManager.Get()!;
        return (
            from x in Enumerable.Range(-MAP_RADIUS, 2 * MAP_RADIUS)
            from z in Enumerable.Range(-MAP_RADIUS, 2 * MAP_RADIUS)
            let tile = new TileManager.Tile(x, z)
            where zones.GetDeployableState(tile, MovementElement.Land, freeDeploy: false) == DeployableState.Deployable && IsInView(tile.GetPosition(0))
            select tile).Count();
    }

    private static bool IsInView(Vector3 place) => WalkTargets.PointOf(FormattableString.Invariant($"world:{place.X},{place.Z}"), isDrop: false, out _) != null;

    internal sealed record View(string Row, int Width, int Ground, float Buildings, float Distance);
}
