/*
 * Starts, shortens and finishes work on buildings of the side being played. WorkStarted holds the
 * state: 0 for an idle building, otherwise the time from which its build time counts. Start and
 * Upgrade validate the request, pay through CheckAndPay and hand over to Begin, which either ends
 * the work at once or sets WorkStarted. SpeedUp moves that time back, and Complete ends the work
 * through Finish, which grants the XP.
 */
namespace Ironvale.Server;

/// <summary>
/// Handles construction and upgrades. The client shows a building before its request is handled, so invalid requests are refused and the
/// resulting login resynchronizes it.
/// </summary>
internal sealed class Construction(DesignTables tables, Territory territory, TaskBook tasks, EventScores events)
{
    private const int COMPLETE = 0;
    private const int IN_WORK = 1;

    [Handles(Routes.USER_BASE_START_CONSTRUCTION)]
    public ConstructBuildingResponse Start(Request request, StartConstructionRequest body)
    {
        Player player = request.Player;
        BuildingData row = FindRow(body.buildingType);
        var home = new Home(tables, player.Played);
        // Only level 1 can be placed; higher levels are reached through Upgrade.
        if (row.m_Level != 1 || row.m_Faction != player.Faction || !home.AllowsAnother(row))
            throw new Refusal("this building cannot be built now");
        if (!home.IsFree(row, body.x, body.z))
            throw new Refusal("no room for the building there");

        // The last step that can refuse for rules or price, and it throws before a building
        // exists, so nothing has to be undone.
        CheckAndPay(request, home, row, body.instantBuild, body.topUp);
        // The building must be added before Begin, which works on the stored object; the client
        // needs the new id to refer to it.
        int id = player.AddBuilding(row, body.x, body.z, request.Now);
        Begin(request, player.Played.Buildings[id], row, body.instantBuild);
        BaseExtras.Read(tables, tasks, request, body.json);
        return new ConstructBuildingResponse { state = row.m_BuildTime <= 0 ? COMPLETE : IN_WORK, buildingID = id, cur = player.Wallet.Amounts };
    }

    [Handles(Routes.USER_BASE_START_UPGRADE)]
    public BuildingUpgradeResponse Upgrade(Request request, StartUpgradeRequest body)
    {
        Player player = request.Player;
        Building building = Find(player, body.id);
        BuildingData row = FindRow(body.buildingType);
        var home = new Home(tables, player.Played);
        // The requested type must be the direct successor of the current one, so no level can be
        // skipped, and a building still in work cannot be upgraded.
        if (building.WorkStarted != 0 || FindRow(building.Type).m_UpgradesToID != row.m_ID || home.HqLevel < row.m_HQUnlockReq)
            throw new Refusal("this upgrade is not the building's next");

        CheckAndPay(request, home, row, body.instantBuild, body.topUp);
        // Books the production so far while Type still names the old level; after the next line
        // the building counts as the new one.
        home.AccrueProduction(building, request.Now);
        building.Type = row.m_FullName;
        Begin(request, building, row, body.instantBuild);
        return new BuildingUpgradeResponse { cur = player.Wallet.Amounts };
    }

    /// <summary>The client reports that the build time is over, or pays for the remainder.</summary>
    [Handles(Routes.USER_BASE_COMPLETE_CONSTRUCTION)]
    public BuildingCompletionUpdate Complete(Request request, VerifyCompletionRequest body)
    {
        Player player = request.Player;
        Building building = Find(player, body.id);
        BuildingData row = FindRow(building.Type);
        int price = 0;
        int xp = 0;
        // A repeated report on an idle building falls through: it costs nothing, gives no XP and
        // returns the current state.
        if (building.WorkStarted != 0)
        {
            if (body.instant_build)
                price = GetFinishPrice(request, body, building, row);
            bool done = Home.IsDone(building, row, request.Now) || body.instant_build;
            // If the time is up without instant_build, the price is still 0. If payment fails, the
            // work goes on and the answer reports no cost and no XP.
            if (done && Payment.Take(tables, player, "work finished at once", false, (CurrencyType.HardCurrency, price)))
                xp = Finish(request, building, row);
            else
                price = 0;
        }

        return new BuildingCompletionUpdate
        {
            achievables = tasks.Describe(request),
            cur = player.Wallet.Amounts,
            gemCost = price,
            expEarned = xp,
            exp = player.Played.Exp,
        };
    }

    [Handles(Routes.USER_BASE_ITEM_SPEEDUP)]
    public SpeedUpResponse SpeedUp(Request request, SpeedUpBuildingRequest body)
    {
        Player player = request.Player;
        Building building = Find(player, body.id);
        string id = body.speedup_core_id;
        // All conditions are tested before the item is used up; a failed one answers with 0 and
        // leaves the item in place.
        if (Home.GetSecondsLeft(building, FindRow(building.Type), request.Now) <= 0
            || player.Belongings.Items.GetValueOrDefault(id) < 1
            || tables.Items.Get(id) is not { ClassType: ClassType.Speedup } item)
            return new SpeedUpResponse { speedupAmount = 0 };

        player.Belongings.Items[id]--;
        // Moving the start back shortens the wait: work begun at 1000 with an item of 300 counts
        // as begun at 700. The building still needs Complete to finish.
        building.WorkStarted -= item.Value;
        tasks.Note(request, AchievableType.SpeedUp);
        return new SpeedUpResponse { speedupAmount = item.Value };
    }

    /// <summary>Accepts the price that the client showed if it was correct a moment ago or will be in a moment.</summary>
    private static int GetFinishPrice(Request request, VerifyCompletionRequest body, Building building, BuildingData row)
    {
        double left = Home.GetSecondsLeft(building, row, request.Now);
        int price = ConstructionRules.GetFinishPrice(row, left);
        // If the bounds are 10 and 12, an offer of 11 stands and one of 5 becomes 10. Clamp throws
        // if the lower bound exceeds the upper, so the price must not fall as the time left grows.
        return Math.Clamp(
            body.gemCost ?? price,
            ConstructionRules.GetFinishPrice(row, left - Home.EARLY),
            ConstructionRules.GetFinishPrice(row, left + Home.EARLY));
    }

    /// <summary>Finds a building of the active faction.</summary>
    private static Building Find(Player player, int id) =>
        player.Played.Buildings.GetValueOrDefault(id) ?? throw new Refusal("no such building");

    private BuildingData FindRow(string fullName) => tables.Buildings.Get(NameId.Of(fullName)) ?? throw new Refusal("no such kind of building");

    /// <summary>
    /// Throws on each failure, so callers may go on as if everything is paid. Payment comes last,
    /// after the checks of level and builder.
    /// </summary>
    private void CheckAndPay(Request request, Home home, BuildingData row, bool instant, bool topUp)
    {
        Player player = request.Player;
        if (player.Level < row.m_PlayerUnlockReq)
            throw new Refusal("the player's level is too low for the building");
        // Only work that takes time needs a free builder; instant work and buildings without a
        // build time do not.
        if (!instant && row.m_BuildTime > 0 && !home.HasBuilder(request.Now))
            throw new Refusal("the builder is busy");

        // Instant work costs hard currency alone and replaces the price in oil and gold; topUp
        // matters only for the latter.
        bool paid = instant
            ? Payment.Take(tables, player, row.m_FullName, false, (CurrencyType.HardCurrency, ConstructionRules.GetInstantPrice(tables, row)))
            : Payment.Take(tables, player, row.m_FullName, topUp,
                (CurrencyType.Oil, row.m_CostResourceOil), (CurrencyType.Gold, row.m_CostResourceIntel));
        if (!paid)
            throw new Refusal("the building is too expensive");
    }

    /// <summary>Buildings without a build time give no XP, but still count for tasks.</summary>
    private void Begin(Request request, Building building, BuildingData row, bool instant)
    {
        // Tested before instant, so such a building does not pass through Finish, and WorkStarted
        // and CountedAt stay as they are.
        if (row.m_BuildTime <= 0)
            NoteDeed(request, row);
        else if (instant)
            Finish(request, building, row);
        else
            building.WorkStarted = request.Now;
    }

    /// <summary>
    /// Returns the XP granted, which Complete passes on to the client; Begin ignores it.
    /// </summary>
    private int Finish(Request request, Building building, BuildingData row)
    {
        building.WorkStarted = 0;
        building.CountedAt = request.Now;
        // A better radar may unlock areas.
        territory.UpdateBoat(request.Player, request.Now);
        Experience.Add(tables, request.Player, row.m_PlayerXP);
        NoteDeed(request, row);
        return row.m_PlayerXP;
    }

    /// <summary>
    /// Tasks are noted under the core id, events under m_Name; the two keys are not
    /// interchangeable.
    /// </summary>
    private void NoteDeed(Request request, BuildingData row)
    {
        tasks.Note(request, AchievableType.UpgradeOrConstruct, row.m_CoreID);
        tasks.Note(request, AchievableType.BuildUpgradeOr, row.m_CoreID);
        events.Note(request, AchievableType.UpgradeOrConstruct, row.m_Name);
    }
}
