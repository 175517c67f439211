using System.Globalization;
using System.Text.Json.Serialization;

namespace Ironvale.Server;

/// <summary>
/// A snapshot of another player, taken when they invaded. It stays fixed until they are gone, so that the map, the battle and the loot
/// agree.
/// </summary>
internal sealed class Opponent
{
    public required string UserId { get; init; }
    public required string Name { get; set; }
    public Faction Faction { get; init; }
    public int Trophies { get; init; }
    public int Metal { get; init; }
    public int Oil { get; init; }
    public int Gold { get; init; }
    public DamageLimits Limits { get; init; } = new(0, 0, 0);

    /// <summary>The currencies that the base has no storage building for; their loot lies in the producers.</summary>
    public CurrencyType[] Unstored { get; init; } = [];

    /// <summary>The whole snapshot, in the format that the attacker's client reads.</summary>
    [JsonConverter(typeof(StoredMessageConverter<PvpOppInfo>))]
    public required PvpOppInfo Record { get; init; }

    public int GetTier() => Record.pvpTier;

    public bool HasBuilding(int id) => Record.buildings!.ContainsKey($"{id}");

    /// <summary>Returns null if that player has no headquarters in the opposing faction.</summary>
    public static Opponent? Of(DesignTables tables, Player player, Player attacker, long now)
    {
        Faction faction = Factions.OppositeFaction(attacker.Faction);
        var home = new Home(tables, player[faction]);
        if (home.HqLevel == 0)
            return null;

        bool knowsGold = new Home(tables, attacker.Played).HqLevel >= ResourceRules.FIRST_LEVEL_WITH_GOLD;
        BaseSnapshot site = Snapshots.Take(tables, player, faction, now);
        return new Opponent
        {
            UserId = player.UserId,
            Name = player.Name,
            Faction = faction,
            Trophies = player[faction].Trophies,
            Metal = site.Metal,
            Oil = site.Oil,
            Gold = knowsGold ? site.Gold : 0,
            Limits = DamageLimits.Of(tables, site),
            Unstored = [.. Raid.Lootable.Where(currency => !home.HasStorage(currency))],
            Record = Describe(player, faction, home, knowsGold, now),
        };
    }

    /// <summary>A base that no player owns, for developers to attack.</summary>
    public static Opponent Of(DesignTables tables, BaseSnapshot site) => new()
    {
        UserId = site.OwnerId,
        Name = site.OwnerName,
        Faction = site.Faction,
        Metal = site.Metal,
        Oil = site.Oil,
        Gold = site.Gold,
        Limits = DamageLimits.Of(tables, site),
        Record = new PvpOppInfo
        {
            userid = site.OwnerId,
            name = site.OwnerName,
            buildings = site.Buildings.ToDictionary(
                building => building.Id.ToString(CultureInfo.InvariantCulture), building => new BuildingUpdate { buildingType = building.Type }),
        },
    };

    private static PvpOppInfo Describe(Player player, Faction faction, Home home, bool knowsGold, long now) => new()
    {
        userid = player.UserId,
        name = player.Name,
        level = player.Level,
        pvpTier = player[faction].Tier,
        trophies = Records.Trophies(player),
        baseArea = [.. player.Sides.Select(side => side.BaseArea)],
        currency =
        [
            .. player.Wallet.Amounts.Select((amount, slot) =>
                !knowsGold && (FactionCurrency)slot is FactionCurrency.Gold or FactionCurrency.SkarnGold ? 0 : amount),
        ],
        currentFaction = Factions.FactionToInt(faction),
        json = BaseExtras.Write(player),
        buildings = home.GetDefended(now).ToDictionary(
            entry => entry.Id.ToString(CultureInfo.InvariantCulture),
            entry => Records.Of(
                entry.Row, entry.Building, knowsGold || !home.Makes(entry.Row, CurrencyType.Gold) ? home.GetProduced(entry.Building, now) : 0, now)),
        units = ((string[])[player[faction].Hero, player[faction].AirUnit])
            .Where(player.Belongings.Cards.ContainsKey)
            .ToDictionary(name => name, name => Records.Of(name, player.Belongings.Cards[name])),
    };
}
