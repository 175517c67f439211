/*
 * Looks after the base during a visit: Collect fetches what was produced, and Work buys land, then
 * finishes one job and starts the next until one outlasts the visit or BuildOrder has no more to
 * offer. All requests go through the desk, whose clock moves on with each wait, so time spent here
 * is missing later in the visit. The day's record holds the allowance that limits the Diamonds
 * spent.
 */
namespace Ironvale.Bench.Play;

/// <summary>Collects, and keeps the builder busy. Diamonds are spent on time only.</summary>
internal sealed class QuickBuilder(Desk desk, DayRecord today)
{
    /// <summary>Names of buildings that don't fit any more.</summary>
    private readonly HashSet<string> m_WithoutRoom = [];

    private Side Side => desk.Player.Played;

    /// <summary>
    /// The cast to a nullable tuple makes FirstOrDefault return null while nothing is being built,
    /// not a tuple of defaults that looks like a building.
    /// </summary>
    public (int Id, Building Building, BuildingData Row)? InWork =>
        desk.Look().Buildings.Where(static site => site.Building.WorkStarted != 0).Select(static site => ((int, Building, BuildingData)?)site).FirstOrDefault();

    public void Collect()
    {
        desk.Send(Routes.USER_BASE_PROCESS_STOLEN_RESOURCE);
        desk.Send(Routes.USER_BASE_COLLECT_RESOURCE_BOAT);
        foreach ((int id, _, _) in desk.Look().Buildings.Where(static site => site.Row.IsProducer()).ToArray())
            desk.Send(Routes.USER_BASE_COLLECT_RESOURCE, new CollectResourcesRequest { id = id });
    }

    /// <summary>Waits for the jobs that end before the player leaves, and shortens the others if it can.</summary>
    public void Work(long leaving, long returning)
    {
        BuyLand();
        // The running job has to be finished before another is chosen. If Finish returns false,
        // Choose isn't asked at all. A job that finds no place only adds its name to
        // m_WithoutRoom, so the next round can choose something else.
        while ((InWork is not { } site || Finish(site, leaving)) && Choose(leaving, returning) is { } job)
            Start(job);
    }

    private BuildOrder.Job? Choose(long leaving, long returning) => BuildOrder.Choose(
        desk.Look(), m_WithoutRoom, (double)(leaving - desk.Now) / Durations.MINUTE, (double)(returning - desk.Now) / Durations.MINUTE);

    private void BuyLand()
    {
        // Considers only the next stage, and only if both the headquarters and the Metal suffice.
        if (desk.Tables.BuildingUnlocks.GetAtStage(Side.BaseArea + 1, desk.Player.Faction) is { } land
            && land.m_Level <= desk.Look().Headquarters && land.m_CostMinerals <= desk.Look()[CurrencyType.Metal])
            desk.Send(Routes.USER_BASE_PURCHASE_BASE_AREA, new VerifyAreaUnlockRequest { baseAreaLevel = Side.BaseArea + 1 });
    }

    private void Start(BuildOrder.Job job)
    {
        desk.Pass(10);
        // A job with an Id upgrades that building; one without is new and needs a place. The
        // pattern with x and z doesn't match null, which leads to the last branch.
        if (job.Id is { } id)
            desk.Send(Routes.USER_BASE_START_UPGRADE, new StartUpgradeRequest { id = id, buildingType = job.Row.m_FullName });
        else if (FindPlace(job.Row) is var (x, z))
            desk.Send(Routes.USER_BASE_START_CONSTRUCTION, new StartConstructionRequest { buildingType = job.Row.m_FullName, x = x, z = z });
        else
            m_WithoutRoom.Add(job.Row.m_Name);
    }

    /// <returns>False if the job outlasts the visit.</returns>
    private bool Finish((int Id, Building Building, BuildingData Row) site, long leaving)
    {
        // Minutes by which the job outlasts the visit: 600 seconds left with 300 until leaving
        // make 5. A job with at most 5 seconds left is waited for even when the time is up.
        double GetOverrun() => (Home.GetSecondsLeft(site.Building, site.Row, desk.Now) - Math.Max(leaving - desk.Now, 5)) / Durations.MINUTE;
        // The overrun is computed anew after each item, so items are used only until the job fits
        // into the visit or none is found.
        while (GetOverrun() > 0 && SpeedUp.Find(GetOverrun(), item => desk.Own.Items.GetValueOrDefault(item)) is { } speedUp)
            desk.Send(Routes.USER_BASE_ITEM_SPEEDUP, new SpeedUpBuildingRequest { id = site.Id, speedup_core_id = speedUp.Item });

        double left = Home.GetSecondsLeft(site.Building, site.Row, desk.Now);
        bool isPaid = GetOverrun() > 0;
        if (isPaid)
        {
            // The price covers all the time that is left, not just the overrun.
            int price = ConstructionRules.GetFinishPrice(site.Row, left);
            // Both the day's allowance and the Diamonds owned set the limit. If they don't suffice
            // the job goes on, with the items already used on it.
            if (price > Math.Min(today.Allowance, desk.Look()[CurrencyType.HardCurrency]))
                return false;
            today.Allowance -= price;
        }
        else
        {
            // The clock has to reach the end of the job before completion is requested without
            // payment.
            desk.Pass(left);
        }

        desk.Send(Routes.USER_BASE_COMPLETE_CONSTRUCTION, new VerifyCompletionRequest { id = site.Id, instant_build = isPaid });
        return true;
    }

    /// <summary>The first free place from the back of the base; posts stand at its edges, where they are in nobody's way.</summary>
    private (float X, float Z)? FindPlace(BuildingData row)
    {
        PlacedBuilding[] others = [.. desk.Look().Buildings.Select(static site => new PlacedBuilding(site.Row, site.Building.X, site.Building.Z))];
        // Add-ons fit only the slots of storages. Others try whole coordinates row by row from the
        // back; the sort is stable and gives them equal keys, so that order remains. Walls are
        // sorted by their distance from the nearer side, which puts the edges first.
        IEnumerable<(float X, float Z)> places = AddOnSlots.NeedsSlot(desk.Tables, row)
            ? others.Where(static store => store.Building.IsStorage()).SelectMany(AddOnSlots.GetSlots)
            : from z in Enumerable.Range((int)BaseLand.WATER_BORDER_BACK, (int)(BaseLand.LAND_BORDER_FORWARD3 - BaseLand.WATER_BORDER_BACK))
              from x in Enumerable.Range((int)BaseLand.WATER_BORDER_LEFT, (int)(BaseLand.LAND_BORDER_RIGHT - BaseLand.WATER_BORDER_LEFT))
              orderby row.m_Role == BuildingRole.Wall ? Math.Min(x - BaseLand.LAND_BORDER_LEFT, BaseLand.LAND_BORDER_RIGHT - x) : 0
              select (BuildGrid.ClampCoordinateToGrid(x, row.GetGridWidth()), BuildGrid.ClampCoordinateToGrid(z, row.GetGridDepth()));
        // Null if nothing is free; without the cast that would be the valid place (0, 0).
        return places.Where(place => BuildingPlaces.IsFree(desk.Tables, row, place.X, place.Z, Side.BaseArea, others, []))
            .Select(static place => ((float, float)?)place).FirstOrDefault();
    }
}
