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
}
