/*
 * Puts a player into a wanted test state: production, cards, currencies, side and level, ranks,
 * cargo and map opponents. Most handlers change request.Player directly, while ResetDonations
 * writes to the database and GetPlayer only reads. SetProgress has the longest path: it sets side
 * and level, then AddStores places the missing stores and RaiseStores upgrades them, both going by
 * the new values.
 */
using System.Globalization;

namespace Ironvale.Server;

/// <summary>Developer requests that grant resources, cards and other test state.</summary>
internal sealed class Grants(DesignTables tables, Households households)
{
    [Handles(Routes.DEV_PLAYER_INFO, ForDevelopers = true)]
    public PlayerInfoResponse GetPlayer(Request request, GetPlayerInfoRequest body)
    {
        // An unknown player yields an empty name and level 0, not a refusal.
        Player? player = PlayerStore.Load(request.Data, body.pid);
        return new PlayerInfoResponse { playerInfo = new PlayerInformation { name = player?.Name ?? "", level = player?.Level ?? 0 } };
    }

    [Handles(Routes.DEV_SET_BUILDING_PRODUCTION_PERCENT, ForDevelopers = true)]
    public BaseServerResponse? SetProduction(Request request, SetProductionPercentRequest body)
    {
        // A building that is missing or produces nothing is ignored without an error.
        if (request.Player.Played.Buildings.TryGetValue(body.buildingID, out Building? building)
            && tables.ResourceProduction.TryGet(building.Type, out ResourceProduction? producer))
        {
            // The percentage is a fraction: 0.5 fills half the capacity, while 50 is clamped to 1
            // and fills it all.
            building.Produced = Math.Clamp(body.percent, 0, 1) * producer.m_ProductionCapacity;
            // Moves along with the amount, so that time before this request isn't counted on top
            // of it.
            building.CountedAt = request.Now;
        }

        return null;
    }

    [Handles(Routes.DEV_GIVE_UNIT, ForDevelopers = true)]
    public BaseServerResponse? GiveCards(Request request, GiveUnitRequest body)
    {
        string name = tables.GetCard(NameId.Of(body.id))?.m_Name ?? throw new Refusal("no such card");
        Loot.AddCards(tables, request.Player, name, Math.Max(0, body.amount));
        return null;
    }

    [Handles(Routes.DEV_ADD_UNITS_BY_LEVEL, ForDevelopers = true)]
    public GiveUnitResponse GiveCardsByLevel(Request request, CheatCards body)
    {
        Player player = request.Player;
        var given = new Dictionary<string, CardUpdate>();
        foreach (CheatCard wish in body.units)
        {
            string name = wish.coreid;
            int amount = Math.Max(0, wish.amount);
            // A name is tried as a currency, then as an item, then as a card. The range check is
            // needed because Enum.TryParse also accepts numbers, even those without a member.
            if (Enum.TryParse(name, out CurrencyType currency) && currency is > CurrencyType.None and < CurrencyType.Last)
            {
                FactionCurrency slot = Currencies.ConvertCurrency(currency, player.Faction);
                // The amount is the balance to reach, not an addition: with 300 held, a wish for
                // 1000 changes the wallet by 700 and a wish for 100 by -200.
                player.Wallet.Change(slot, amount - player.Wallet.Amounts[(int)slot], "developer");
                continue;
            }

            CardUpdate record;
            if (tables.Items.Contains(name))
            {
                player.Belongings.Items[name] = amount;
                record = Records.OfItem(name, amount);
            }
            else
            {
                // Replaces a card the player already has with a new one, so its former state is
                // lost. Check refuses unknown names before anything is stored.
                Card card = player.Belongings.Cards[Check(name)] = Card.Make(tables, name);
                card.Level = Math.Max(1, wish.level);
                card.Spare = amount;
                record = Records.Of(name, card);
            }

            // The keys are "0", "1" and so on without gaps, since currencies get no record and
            // appear only in cur.
            given.Add(given.Count.ToString(CultureInfo.InvariantCulture), record);
        }

        return new GiveUnitResponse { units = given, cur = player.Wallet.Amounts };
    }

    /// <summary>Sets the played side and the player level, with stores to match, and grants one progress key unless it is 0.</summary>
    [Handles(Routes.DEV_SET_PROGRESS, ForDevelopers = true)]
    public BaseServerResponse? SetProgress(Request request, SetProgressRequest body)
    {
        Player player = request.Player;
        Faction faction = Factions.IntToFaction(body.faction);
        // Both values are checked before the player is touched, so a refusal changes nothing.
        if (faction == Faction.None || !tables.PlayerProgression.TryGet(body.level, out PlayerProgression? level))
            throw new Refusal("no such side or level");
        player.Faction = faction;
        // LastLevelRewarded moves along, so the levels that were jumped over count as rewarded.
        player.Level = player.Belongings.LastLevelRewarded = level.m_LevelNum;
        if (body.key != 0)
            player.Belongings.Keys.TryAdd(body.key, 1);
        // Has to run before RaiseStores: new stores are placed at level 1 and raised together with
        // the old ones.
        AddStores(player, request.Now);
        RaiseStores(player);
        return null;
    }

    [Handles(Routes.DEV_RANKUP_ALL_UNIT, ForDevelopers = true)]
    public RankupAllResponse RankUpAll(Request request)
    {
        foreach ((string name, Card card) in request.Player.Belongings.Cards)
        {
            // Each card gains one rank per request, free of charge, if the table has a row for it.
            if (tables.Rankups.Get(name, card.Rank + 1) != null)
                card.Rank++;
        }

        return new RankupAllResponse
        {
            units = request.Player.Belongings.Cards.ToDictionary(card => card.Key, card => Records.Of(card.Key, card.Value)),
        };
    }

    [Handles(Routes.DEV_EMPTY_BATTLE_CARGO, ForDevelopers = true)]
    public BaseServerResponse? EmptyCargo(Request request)
    {
        // Starts a new period first if the old one is over. Otherwise the next refresh would
        // refill the charges and undo the emptying.
        request.Player.Played.Cargo.Refresh(tables, request.Now);
        request.Player.Played.Cargo.Left = 0;
        return null;
    }

    /// <summary>Deletes all donation requests in the player's alliance, including their donations.</summary>
    [Handles(Routes.DEV_RESET_ALLIANCE_DONATIONS, ForDevelopers = true)]
    public BaseServerResponse? ResetDonations(Request request)
    {
        request.Data.Change("delete from donation where alliance_id = @AllianceId", new { request.Player.AllianceId });
        return null;
    }

    /// <summary>Places an enemy on a map node: another player, the requesting player, a generated base or a PvE battle.</summary>
    [Handles(Routes.DEV_ADD_PVP_NODE, ForDevelopers = true)]
    public BaseServerResponse? AddOpponent(Request request, UserPvpRequest body)
    {
        Player player = request.Player;
        if (Factions.IntToFaction(body.faction) != player.Faction || !tables.MapNodes.Contains(body.node))
            throw new Refusal("no such node for this side");

        // An ID is tried as a PvE map first, then as an opponent. An invasion already on the node
        // is replaced.
        player.Played.Invasions[body.node] = tables.PveMaps.Contains(body.oppID)
            ? new Invasion { MapId = body.oppID, Since = request.Now }
            : new Invasion { Opponent = FindOpponent(request, body.oppID), Since = request.Now };
        return null;
    }

    [Handles(Routes.FAKE_ERROR, ForDevelopers = true)]
    public BaseServerResponse Fail(Request request) => throw new Refusal("asked for");

    /// <summary>
    /// Generated bases are recognised by their ID; any other ID is looked up as a player, on the
    /// side opposite to the requesting one. A missing player and one that gives no opponent end in
    /// the same refusal.
    /// </summary>
    private Opponent FindOpponent(Request request, string id)
    {
        if (GeneratedBase.Find(id) is { } generated)
            return Opponent.Of(tables, BaseSnapshot.Of(tables, generated));
        Player? other = households.Visit(request.Data, id, Factions.OppositeFaction(request.Player.Faction), request.Now);
        return (other == null ? null : Opponent.Of(tables, other, request.Player, request.Now)) ?? throw new Refusal("no suitable opponent");
    }

    private string Check(string name) => tables.GetCardDataByName(name) != null ? name : throw new Refusal("no such card");

    /// <summary>Players of that level have also built those that a beginner can't build yet.</summary>
    private void AddStores(Player player, long now)
    {
        int most = TypicalPlayer.GetHQ(player.Level);
        var home = new Home(tables, player.Played);
        IEnumerable<BuildingData> stores = tables.Buildings.GetValues().Where(row => row.m_Faction == player.Faction && row.m_Level == 1
            && row.m_HQUnlockReq <= most && tables.ResourceStorage.Contains(row.m_FullName));
        // Compares names without levels, so a store that has already been upgraded counts as
        // present.
        foreach (BuildingData store in stores.Where(row => !home.All.Any(entry => entry.Row.m_Name == row.m_Name)))
        {
            // A store that fits nowhere is left out.
            if (FindPlace(home, store) is { } place)
                player.AddBuilding(store, place.X, place.Z, now);
        }
    }

    /// <summary>
    /// Tries positions in steps of 1, from left to right and from back to front, and takes the
    /// first free one. It starts half the building's size inside the border: a depth of 3 begins
    /// 1.5 from the back.
    /// </summary>
    private static (float X, float Z)? FindPlace(Home home, BuildingData building)
    {
        for (float z = BaseLand.LAND_BORDER_BACK + building.GetGridDepth() / 2f; z < BaseLand.LAND_BORDER_FORWARD1; z++)
        {
            for (float x = BaseLand.LAND_BORDER_LEFT + building.GetGridWidth() / 2f; x < BaseLand.LAND_BORDER_RIGHT; x++)
            {
                if (home.IsFree(building, x, z))
                    return (x, z);
            }
        }

        return null;
    }

    /// <summary>The loot of a single battle for players of that level would overfill those of a beginner.</summary>
    private void RaiseStores(Player player)
    {
        int most = TypicalPlayer.GetHQ(player.Level);
        foreach ((_, Building building, BuildingData row) in new Home(tables, player.Played).All)
        {
            if (tables.ResourceStorage.Contains(row.m_FullName))
            {
                // The row's own level is part of the limit, so a store is never lowered and at
                // least its own row matches. With a typical headquarters of 3, a store at level 1
                // rises to 3 if that row exists, and one at level 5 stays.
                building.Type = tables.Buildings.GetValues()
                    .Where(other => other.m_Name == row.m_Name && other.m_Level <= Math.Max(most, row.m_Level))
                    .MaxBy(static other => other.m_Level)!.m_FullName;
            }
        }
    }
}
