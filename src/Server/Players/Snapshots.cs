/*
 * Builds the picture of a base that an attack is fought against: Take gathers buildings, walls,
 * posted cards and the loot on offer for one faction at one moment. Buildings come from the home's
 * defended list and are described by the row in force, not by the level under construction. Reduce
 * derives a poorer copy of a snapshot after a raid, and GetFinished tells which buildings were
 * completed after a given time.
 */
namespace Ironvale.Server;

/// <summary>Describes a player's base as an attacker meets it.</summary>
internal static class Snapshots
{
    /// <summary>
    /// The loot on offer combines the wallet with what the buildings hold. That is cut per building
    /// before adding: two buildings with 10.7 each count as 20, not 21.
    /// </summary>
    public static BaseSnapshot Take(DesignTables tables, Player player, Faction faction, long now)
    {
        Side side = player[faction];
        var home = new Home(tables, side);
        return new BaseSnapshot
        {
            OwnerId = player.UserId,
            OwnerName = player.Name,
            Faction = faction,
            HqLevel = home.HqLevel,
            AreaLevel = side.BaseArea,
            Trophies = side.Trophies,
            Buildings = GetBuildings(home, now),
            Walls = [.. side.Traps.ToWalls()],
            Hero = GetPosted(side.Hero),
            AirUnit = GetPosted(side.AirUnit),
            Metal = Offer(CurrencyType.Metal),
            Oil = Offer(CurrencyType.Oil),
            Gold = Offer(CurrencyType.Gold),
        };

        // Empty if nothing is posted, the player lacks the card or it is injured at that time.
        string GetPosted(string name) =>
            player.Belongings.Cards.TryGetValue(name, out Card? card) && !card.IsInjured(tables, name, now) ? CardNames.FullName(name, card.Level) : "";

        // Clients add up whole amounts, and the offer must match theirs.
        int Offer(CurrencyType currency) => RaidLoot.GetOffered(
            tables,
            currency,
            home.HqLevel,
            player.Wallet[Currencies.ConvertCurrency(currency, faction)],
            home.InForce.Where(entry => home.Makes(entry.Row, currency)).Sum(entry => (long)home.GetProduced(entry.Building, now)));
    }

    public static BaseSnapshot.Building[] GetBuildings(Home home, long now) =>
        [.. home.GetDefended(now).Select(entry => Describe(entry.Id, entry.Building, entry.Row))];

    /// <summary>
    /// Build times are in minutes. Work started at 1000 with a build time of 2.5 ends at 1150: it
    /// is returned for a since of 1100, but not for 1150. The row in force must be the building's
    /// own type; otherwise the home still defends with another level.
    /// </summary>
    public static Siege.FinishedDefence[] GetFinished(Home home, long since, long now) =>
    [
        .. from entry in home.GetDefended(now)
           let end = entry.Building.WorkStarted + (long)(entry.Row.m_BuildTime * 60)
           where entry.Row.m_FullName == entry.Building.Type && end > since
           select new Siege.FinishedDefence(end, Describe(entry.Id, entry.Building, entry.Row)),
    ];

    /// <summary>The same base with the least loot that is left after a raid, so that a series of raids never takes more than there is.</summary>
    public static BaseSnapshot Reduce(DesignTables tables, BaseSnapshot site, Raid raid)
    {
        // Without rules for this level nothing is deducted and the offer stays whole.
        ResourceStealing? rules = tables.ResourceStealing.GetForLevel(site.HqLevel);
        return site with
        {
            Metal = Left(FactionCurrency.Metal, site.Metal, raid.Metal),
            Oil = Left(FactionCurrency.Oil, site.Oil, raid.Oil),
            Gold = Left(FactionCurrency.Gold, site.Gold, raid.Gold),
        };

        // Never below zero: if 620 is to be deducted from an offer of 500, 0 is left.
        int Left(FactionCurrency slot, int offered, long taken) =>
            (int)Math.Max(0, offered - (rules?.GetStealableUncollectedResourceValue(slot, taken) ?? 0));
    }

    /// <summary>
    /// Uses the row's name, which can differ from building.Type while an upgrade is in work.
    /// </summary>
    private static BaseSnapshot.Building Describe(int id, Building building, BuildingData row) => new(id, row.m_FullName, building.X, building.Z);
}
