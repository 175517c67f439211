/*
 * Builds the JSON for developer routes and sends it, mostly without looking at the reply. Requests
 * that need no answer go through SendDeveloperRequest, which passes no callback. Card grants end
 * in the private GiveCards, whose callback copies the returned currencies and cards into the
 * client, so the wallet follows the server. CheatSetProductionPercent instead changes the local
 * building itself, right after sending.
 */
namespace Ironvale.Game;

/// <summary>Requests that only a development server accepts.</summary>
public sealed partial class ServerInterface
{
    public static void GetPlayerInfoByID(string playerID, Func<PlayerInfoResponse, bool> callback) =>
        Send(Routes.DEV_PLAYER_INFO, BuildJson(new GetPlayerInfoRequest { pid = playerID }), callback);

    /// <summary>
    /// Puts the player's own id in the place of the enemy, so the player meets their own base.
    /// </summary>
    public static void SelfPVP() => UserPVP(PlayerWallet.Get()!.GetUserID());

    public static void UserPVP(string userID) => PlaceEnemy(PlayerWallet.Get()!.GetPlayerFaction(), "PVP_Z1_A8_N1", userID);

    /// <param name="attacker">The faction that the player has on the server.</param>
    /// <param name="node">The map node that is invaded.</param>
    /// <param name="enemy">A player's id, or that of a PvE battle.</param>
    public static void PlaceEnemy(Faction attacker, string node, string enemy) => Send(
        Routes.DEV_ADD_PVP_NODE, BuildJson(new UserPvpRequest { faction = FactionToInt(attacker), node = node, oppID = enemy }));

    public static void CheatSetProductionPercent(PlayerBuilding building, float percent)
    {
        // Buildings that produce nothing are left alone, both on the server and locally.
        if (!building.IsProducer())
            return;
        // The share runs from 0 to 1, so 50 does not mean half but is cut to 1. The same clamped
        // value goes to the server and to the local building, which keeps the two in step.
        percent = Math.Clamp(percent, 0, 1);
        Send(Routes.DEV_SET_BUILDING_PRODUCTION_PERCENT, BuildJson(new SetProductionPercentRequest
        {
            buildingID = building.GetBuildingID(), percent = percent,
        }));
        building.CheatSetUncollectedProductionPercent(percent);
    }

    public static void GiveUnit(int unitID, int amount)
    {
        // An unknown id is ignored without a message. The request carries the full name of the
        // unit, not its number.
        if (SoldierDB.TryGet(unitID, out SoldierData? unit))
            Send(Routes.DEV_GIVE_UNIT, BuildJson(new GiveUnitRequest { id = unit.m_FullName, amount = amount }));
    }

    /// <summary>
    /// Sets the spare copies and the level of a card, or the amount of an item or of a <see cref="CurrencyType"/>; adds points to an event's track.
    /// </summary>
    public static void GiveCard(string name, int amount, int level)
    {
        // The name is looked up among the progression components first. If it is one, amount
        // counts as points for its event and level is ignored; any other name is sent as a card,
        // unchecked.
        if (ProgressionComponentDB.TryGet(name, out ProgressionComponent? track))
            AddProgressToEvent(track.GetEventInstanceID(), name, amount);
        else
            GiveCards([new CheatCard { coreid = name, amount = amount, level = level }]);
    }

    /// <summary>
    /// Level is left unset here; only the amount is given.
    /// </summary>
    public static void GiveAllUnits() => GiveCards(FirstLevels().Select(static card => new CheatCard { coreid = card.m_Name, amount = 9900 }));

    /// <summary>Grants the cards that a player of that headquarters level could have.</summary>
    public static void GetUnitsForHQLevel(int level, int maxLevel)
    {
        // A float, so that the division below keeps its fraction: 23 levels make tiers of 4.6
        // levels, not 4.
        const float TIERS = 5;
        // Turns the level into a tier that starts at 1. With 20 levels a tier spans 4, so level 10
        // gives floor(2.5) + 1 = 3.
        int tier = (int)MathF.Floor(level / (maxLevel / TIERS)) + 1;
        // Runs from 0 at level 1 to 1 at maxLevel, which therefore has to be greater than 1. Level
        // 10 of 20 gives 9 / 19, about 0.47.
        float share = (level - 1f) / (maxLevel - 1f);
        Log.Info($"{level} {share} {tier}/{TIERS}");
        // Cards up to the tier are granted at a level in proportion to the share, rounded down. At
        // 0.47 a card with 10 levels gets floor(1 + 9 * 0.47) = 5.
        GiveCards(
            from card in FirstLevels()
            where DBManager.Tables.GetPvPTier(card) <= tier
            select new CheatCard
            {
                coreid = card.m_Name,
                amount = 1000,
                level = (int)MathF.Floor(Maths.Lerp(1, card.GetMaxLevelData().m_Level, share)),
            });
    }

    /// <summary>Exactly these cards at their levels, healed and charged.</summary>
    public static void GiveCards(SquadData[] cards) =>
        GiveCards(cards.Select(static card => new CheatCard { coreid = card.m_Name, amount = 0, level = card.m_Level }));

    /// <summary>The game sees the change at its next login.</summary>
    public static void SetProgress(Faction faction, int level, int key) =>
        SendDeveloperRequest(Routes.DEV_SET_PROGRESS, BuildJson(new SetProgressRequest { faction = FactionToInt(faction), level = level, key = key }));

    public static void GiveAllItems() => GiveCards(
        from item in ItemDB.GetValues()
        where !item.Hidden
        select new CheatCard { coreid = item.ID, amount = 10 });

    public static void ResetAllianceDonations() => SendDeveloperRequest(Routes.DEV_RESET_ALLIANCE_DONATIONS);

    public static void AddProgressToEvent(string eventInstanceID, string progressionComponentID, long progressToAdd) => SendDeveloperRequest(
        Routes.DEV_EVENT_ADD_PROGRESS_TO_USER,
        BuildJson(new AddProgressToEventRequest
        {
            eventInstanceID = eventInstanceID,
            progressionComponentID = progressionComponentID,
            progressToAdd = progressToAdd,
        }));

    public static void ResetRewardStateForEvent(string eventInstanceID) =>
        SendDeveloperRequest(Routes.DEV_EVENT_RESET_REWARD_STATE_FOR_USER, BuildJson(new ResetRewardStateRequest { eventInstanceID = eventInstanceID }));

    public static void ResetPurchaseStateForEvent(string eventInstanceID) =>
        SendDeveloperRequest(Routes.DEV_EVENT_RESET_PURCHASE_STATE_FOR_USER, BuildJson(new ResetPurchaseStateRequest { eventInstanceID = eventInstanceID }));

    public static void DevResetSurvivalEventState(string eventInstanceID, string survivalComponentID) => SendDeveloperRequest(
        Routes.DEV_EVENT_RESET_SURVIVAL_EVENT_STATE,
        BuildJson(new ResetSurvivalStateRequest { eventInstanceID = eventInstanceID, survivalComponentID = survivalComponentID }));

    public static void DevEmptyBattleCargo() => SendDeveloperRequest(Routes.DEV_EMPTY_BATTLE_CARGO);

    /// <summary>Makes the server return an error, so that testers can see how it is handled.</summary>
    public static void FakeNetworkError() => SendDeveloperRequest(Routes.FAKE_ERROR);

    private static void SendDeveloperRequest(string path, string? json = null) => Send<BaseServerResponse>(path, json, null);

    /// <summary>
    /// Picks the level 1 entry of each visible soldier and spell, so a card with many levels is
    /// granted once. The type argument of Concat brings both kinds to their common base.
    /// </summary>
    private static IEnumerable<SquadData> FirstLevels() =>
        SoldierDB.GetValues().Where(static soldier => soldier is { m_Level: 1, m_Hidden: false })
            .Concat<SquadData>(SpellDB.GetValues().Where(static spell => spell is { m_Level: 1, m_Hidden: false }));

    private static void GiveCards(IEnumerable<CheatCard> cards)
    {
        // The spread runs the query here, once, so the logged text and the request hold the same
        // cards.
        string body = BuildJson(new CheatCards { units = [.. cards] });
        Log.Info(body);
        Send<GiveUnitResponse>(Routes.DEV_ADD_UNITS_BY_LEVEL, body, static reply =>
        {
            SetCurrencies(CurrencySource.none, reply.cur);
            // The wallet is looked up anew when the reply arrives and may be gone by then; the
            // cards are then skipped.
            foreach (CardUpdate card in reply.units!.Values)
                PlayerWallet.Get()?.CheatCard(card);
            return true;
        });
    }
}
