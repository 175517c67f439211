/*
 * Pays what producers and the credit boat have gathered into the wallet and reports the state of
 * the base. Amounts are not ticked up by a timer: each request first brings the building or boat
 * up to its own time, then reads the result. Collecting resets or reduces the source as it pays,
 * so the same amount is not paid twice.
 */
namespace Ironvale.Server;

/// <summary>Pays out the resources accumulated by producers and the credit boat.</summary>
internal sealed class Harvest(DesignTables tables, Territory territory, Raids raids, TaskBook tasks)
{
    private const int FIRST_HARVEST_DONE = 200;

    /// <summary>Collects nothing if the wallet is full, and everything otherwise.</summary>
    [Handles(Routes.USER_BASE_COLLECT_RESOURCE)]
    public AdjustCurrencyResponse Collect(Request request, CollectResourcesRequest body)
    {
        Player player = request.Player;
        Building building = player.Played.Buildings.GetValueOrDefault(body.id) ?? throw new Refusal("no such building");
        // A building that produces nothing is no error; the answer just carries the unchanged
        // wallet.
        if (tables.ResourceProduction.TryGet(building.Type, out ResourceProduction? producer))
            Collect(request, building, producer);
        return new AdjustCurrencyResponse { cur = player.Wallet.Amounts };
    }

    [Handles(Routes.USER_BASE_COLLECT_RESOURCE_BOAT)]
    public CreditCollectionsResponse CollectBoat(Request request)
    {
        Player player = request.Player;
        // Brings the boat up to date before its load is read.
        territory.UpdateBoat(player, request.Now);
        CreditBoat boat = player.Played.Boat;
        long amount = territory.GetLoad(boat, request.Now);
        player.Wallet.Change(Currencies.ConvertCurrency(CurrencyType.Unit, player.Faction), amount, "credit boat");
        if (amount > 0)
            tasks.Note(request, AchievableType.ResourceCollect, (int)CurrencyType.Unit);
        // Amount and start time must be reset together, or part of the load just paid would count
        // again.
        boat.Amount = 0;
        boat.StartTime = request.Now;
        return new CreditCollectionsResponse { cur = player.Wallet.Amounts, resourceBoat = Records.Of(boat) };
    }

    /// <summary>Returns the authoritative state of the base when the player enters it. The client knows which log entries are new.</summary>
    [Handles(Routes.USER_BASE_PROCESS_STOLEN_RESOURCE)]
    public AttackResultsResponse Report(Request request)
    {
        Player player = request.Player;
        territory.UpdateBoat(player, request.Now);
        // Raids are settled before the wallet, log and trophies are read, so that the answer
        // includes their results.
        raids.Settle(request);
        var home = new Home(tables, player.Played);
        return new AttackResultsResponse
        {
            cur = player.Wallet.Amounts,
            activityLog = BattleLog.List(request.Data, player, request.Now),
            totalTrophies = Records.Trophies(player),
            resourceBuildings =
            [
                .. from entry in home.All
                   where tables.ResourceProduction.Contains(entry.Building.Type)
                   select new ResourceBuilding
                   {
                       // Belongs with the amount below: that covers production up to now, so
                       // further counting has to begin now.
                       id = entry.Id,
                       startTimeResource = (int)request.Now,
                       uncollectedResource = (int)home.GetProduced(entry.Building, request.Now),
                   },
            ],
            resourceBoat = Records.Of(player.Played.Boat),
        };
    }

    private void Collect(Request request, Building building, ResourceProduction producer)
    {
        Player player = request.Player;
        var home = new Home(tables, player.Played);
        FactionCurrency slot = Currencies.ConvertCurrency(producer.m_ProductionType, player.Faction);
        // Tests only whether the wallet is already full; the amount paid below is not cut to the
        // room left.
        if (player.Wallet[slot] >= home.GetCapacity(producer.m_ProductionType))
            return;

        home.AccrueProduction(building, request.Now);
        // Drops the fraction, which stays in the building: of 12.7 produced, 12 are paid and 0.7
        // remain.
        long amount = (long)building.Produced;
        // Until the player owns the key, each idle building once pays its full capacity, however
        // little it has produced. HarvestGiven prevents a second time.
        if (building.WorkStarted == 0 && !player.Owns(FIRST_HARVEST_DONE) && !building.HarvestGiven)
        {
            amount = producer.m_ProductionCapacity;
            building.HarvestGiven = true;
        }

        // The gift can exceed what was produced: 30 less 500 would be -470, so the rest is held at
        // 0.
        building.Produced = Math.Max(0, building.Produced - amount);
        player.Wallet.Change(slot, amount, building.Type);
        // An empty collection does not count for the task.
        if (amount > 0)
            tasks.Note(request, AchievableType.ResourceCollect, (int)producer.m_ProductionType);
    }
}
