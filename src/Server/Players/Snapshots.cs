namespace Ironvale.Server;

/// <summary>Describes a player's base as an attacker meets it.</summary>
internal static class Snapshots
{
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
            Buildings = [.. home.InForce.Select(entry => new BaseSnapshot.Building(entry.Id, entry.Row.m_FullName, entry.Building.X, entry.Building.Z))],
            Walls = [.. side.Traps.ToWalls()],
            Hero = GetPosted(side.Hero),
            AirUnit = GetPosted(side.AirUnit),
            Metal = Offer(CurrencyType.Metal),
            Oil = Offer(CurrencyType.Oil),
            Gold = Offer(CurrencyType.Gold),
        };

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

    /// <summary>The same base with the least loot that is left after a raid, so that a series of raids never takes more than there is.</summary>
    public static BaseSnapshot Reduce(DesignTables tables, BaseSnapshot site, Raid raid)
    {
        ResourceStealing? rules = tables.ResourceStealing.GetForLevel(site.HqLevel);
        return site with
        {
            Metal = Left(FactionCurrency.Metal, site.Metal, raid.Metal),
            Oil = Left(FactionCurrency.Oil, site.Oil, raid.Oil),
            Gold = Left(FactionCurrency.Gold, site.Gold, raid.Gold),
        };

        int Left(FactionCurrency slot, int offered, long taken) =>
            (int)Math.Max(0, offered - (rules?.GetStealableUncollectedResourceValue(slot, taken) ?? 0));
    }
}
