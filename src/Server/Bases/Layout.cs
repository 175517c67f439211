/*
 * Moves buildings in a player's base and sells the next base area. Each handler tests its
 * conditions in one && chain and changes the player only if the whole chain holds; otherwise the
 * client still gets the normal reply. A purchase can place two buildings, whose ids pass from Add
 * through Describe into the response.
 */
namespace Ironvale.Server;

/// <summary>Moves buildings and sells more land.</summary>
internal sealed class Layout(DesignTables tables, TaskBook tasks)
{
    /// <summary>
    /// A building with an invalid target position stays where it was. The player may have switched factions before the client had the
    /// building's id.
    /// </summary>
    [Handles(Routes.USER_BASE_MOVE_BUILDING)]
    public BaseServerResponse? Move(Request request, MoveBuilding body)
    {
        Player player = request.Player;
        // The building's id picks the side to change, which need not be the one being played;
        // Played only fills in when no side has that id.
        Side side = Array.Find(player.Sides, side => side.Buildings.ContainsKey(body.id)) ?? player.Played;
        if (side.Buildings.TryGetValue(body.id, out Building? building)
            && tables.Buildings.TryGet(NameId.Of(building.Type), out BuildingData? row)
            && row.CanMove()
            && new Home(tables, side).IsFree(row, body.x, body.z, body.id))
        {
            building.X = body.x;
            building.Z = body.z;
        }
        // Runs even if the building stayed where it was, so a rejected position does not discard
        // body.json.
        BaseExtras.Read(tables, tasks, request, body.json);
        return null;
    }

    [Handles(Routes.USER_BASE_PURCHASE_BASE_AREA)]
    public AreaUnlockUpdate BuyArea(Request request, VerifyAreaUnlockRequest body)
    {
        Player player = request.Player;
        int level = body.baseAreaLevel;
        BaseAreaBuildingUnlocks? area = tables.BuildingUnlocks.GetAtStage(level, player.Faction);
        int first = 0;
        int second = 0;
        // Areas are sold in order: with BaseArea 2 only level 3 passes, so repeating that request
        // charges nothing more. Payment.Take must stay last, since && reaches it only once the
        // other conditions hold.
        if (area != null
            && level == player.Played.BaseArea + 1
            && new Home(tables, player.Played).HqLevel >= area.m_Level
            && Payment.Take(tables, player, "base area", body.topUp, (CurrencyType.Metal, area.m_CostMinerals)))
        {
            player.Played.BaseArea = level;
            first = Add(player, area.m_BuildingUnlockID, area.m_Building1Xpos, area.m_Building1Zpos, request.Now);
            second = Add(player, area.m_Building2UnlockID, area.m_Building2Xpos, area.m_Building2Zpos, request.Now);
        }

        return new AreaUnlockUpdate
        {
            areaUnlock = new AreaUnlock { areaUnlock1 = Describe(first), areaUnlock2 = Describe(second) },
            achievables = tasks.Describe(request),
            cur = player.Wallet.Amounts,
            baseAreaLevel = player.Played.BaseArea,
        };
    }

    /// <summary>The client spawns every building listed, so one that was not granted is omitted.</summary>
    private static ConstructBuildingResponse? Describe(int id) => id == 0 ? null : new ConstructBuildingResponse { buildingID = id };

    /// <summary>
    /// Returns 0 for a building id without a table row, which Describe turns into null.
    /// </summary>
    private int Add(Player player, int building, float x, float z, long now) =>
        tables.Buildings.TryGet(building, out BuildingData? row) ? player.AddBuilding(row, x, z, now) : 0;
}
