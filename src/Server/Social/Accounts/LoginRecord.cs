/*
 * Answers a login with one record of the player's whole state. Write adds the new session's
 * secrets, the alliance and the reward calendar, and leaves the player to WriteUser, which calls
 * WriteCards and WriteBuildings for the collections. Both go by the design tables: what the tables
 * don't define is logged and left out of the record. Login.Enter settles and saves the player
 * before calling Write, because the record shows the state as it stands at that moment.
 */
using System.Globalization;

namespace Ironvale.Server;

/// <summary>Builds the login response: everything that the client needs to know about its player.</summary>
internal sealed class LoginRecord(DesignTables tables, ServerLog log)
{
    /// <summary>
    /// The password is passed on in plain text because the database holds only its hash, so a
    /// device with a new password can learn it only from this response. A building destroyed in
    /// several raids is listed once.
    /// </summary>
    public UserLoginResponse Write(Transaction data, Player player, Session session, string password, long now) => new()
    {
        sessionID = session.Sid,
        new_encryption_key = session.EncryptionKey,
        serverTime = now,
        user = WriteUser(player, password, now),
        login_rewards = Calendars.Describe(player),
        pvpDestroyedBuildings = [.. player.Played.Raids.SelectMany(raid => raid.Destroyed).Distinct()],
        alliance = player.AllianceId is { } alliance ? AllianceRecords.Describe(data, alliance, now) : null,
        pubnub_info = new PubNubInfo
        {
            auth_key = session.AuthKey,
            pub_key = "pub",
            sub_key = "sub",
            channel_prefix = Channels.PREFIX,
        },
    };

    /// <summary>
    /// Sides[0] fills exp and Sides[1] fills exp1; baseArea and pvp_tier have one entry per side in
    /// the same order. An alliance id of 0 stands for no alliance.
    /// </summary>
    private PlayerUpdate WriteUser(Player player, string password, long now) => new()
    {
        userid = player.UserId,
        password = password,
        name = player.Name,
        level = player.Level,
        lastLevelRewarded = player.Belongings.LastLevelRewarded,
        exp = player.Sides[0].Exp,
        exp1 = player.Sides[1].Exp,
        currentFaction = Factions.FactionToInt(player.Faction),
        baseArea = [.. player.Sides.Select(side => side.BaseArea)],
        trophies = Records.Trophies(player),
        pvp_tier = [.. player.Sides.Select(side => side.Tier)],
        allianceinfo = new UserAllianceInfo { allianceID = player.AllianceId ?? 0, rank = player.AllianceRank },
        currency = player.Wallet.Amounts,
        currencyDisplayModifiers = [.. player.Belongings.Modifiers.Select(Describe)],
        json = BaseExtras.Write(player),
        keys = new(player.Belongings.Keys),
        units = WriteCards(player),
        buildings = WriteBuildings(player, now),
        crates = [.. player.Sides.SelectMany(side => side.Crates).Select(crate => Records.Of(crate.Key, crate.Value))],
    };

    private static CurrencyDisplayModifier Describe(DisplayModifier modifier) => new()
    {
        CurrencyType = modifier.Currency,
        ModifierKey = modifier.Key.ToString(CultureInfo.InvariantCulture),
        Amount = modifier.Amount,
    };

    /// <summary>
    /// Cards and items share one dictionary, whose keys are only running numbers: two known cards
    /// and one item get "0", "1" and "2".
    /// </summary>
    private Dictionary<string, CardUpdate> WriteCards(Player player)
    {
        var cards = new Dictionary<string, CardUpdate>();
        foreach ((string name, Card card) in player.Belongings.Cards)
        {
            // A name alone isn't enough, since the sheets have one entry per level. A skipped card
            // uses up no number and stays among the player's belongings.
            if (tables.GetCard(CardNames.NameLevelToID(name, card.Level)) != null)
                Add(Records.Of(name, card));
            else
                log.Write($"The sheets have no card {name} of level {card.Level}, which {player.UserId} owns");
        }

        foreach ((string id, int amount) in player.Belongings.Items)
        {
            if (tables.Items.Contains(id))
                Add(Records.OfItem(id, amount));
            else
                log.Write($"The sheets have no item {id}, which {player.UserId} owns");
        }

        return cards;

        // Count is read before the entry goes in, so it is the next free number.
        void Add(CardUpdate record) => cards.Add(cards.Count.ToString(CultureInfo.InvariantCulture), record);
    }

    /// <summary>
    /// Both factions' buildings go into one dictionary by id, so an id must not occur on both
    /// sides: Add throws on a duplicate.
    /// </summary>
    private Dictionary<string, BuildingUpdate> WriteBuildings(Player player, long now)
    {
        var buildings = new Dictionary<string, BuildingUpdate>();
        foreach (Faction faction in (Faction[])[Faction.Brask, Faction.Skarn])
        {
            var home = new Home(tables, player[faction]);
            foreach ((int id, Building building, _) in home.All)
                buildings.Add(id.ToString(CultureInfo.InvariantCulture), Records.Of(home, building, faction, now));
            // With 12 stored buildings of which Home lists 10, 2 are reported.
            int unknown = player[faction].Buildings.Count - home.All.Count();
            if (unknown > 0)
                log.Write($"The sheets do not define {unknown} buildings that {player.UserId} owns");
        }

        return buildings;
    }
}
