/*
 * Builds in memory the player that somebody visits. Visit loads the stored row and returns a real
 * player unchanged; for a simulated one it fills the chosen faction's side from that player's own
 * Chance, so repeated visits agree. The base must come first, because the stores are worked out
 * over the side that it fills. Only the base templates are kept between calls.
 */
using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>Loads any player for others to look at. A simulated one gets the base, stores, cards and record that suit their trophies.</summary>
internal sealed class Households(DesignTables tables, Population population)
{
    /// <summary>Whoever finds a player on an event's board must not read in their profile that they have done less in all their life.</summary>
    private const int MOST_EVENT_WINS_OF_BEGINNERS = 16, MOST_EVENT_GIFTS_OF_BEGINNERS = 50;

    /// <summary>
    /// Filled on first use and never emptied. A template depends only on its key and the design
    /// tables, so players with equal bases share it, and what differs per visit is added in
    /// AddBase.
    /// </summary>
    private readonly Dictionary<GeneratedBase, BaseSnapshot> m_Bases = [];

    /// <summary>Only the given faction is complete, so the result must not be saved.</summary>
    public Player? Visit(Transaction data, string userId, Faction faction, long now)
    {
        Player? player = PlayerStore.Load(data, userId);
        if (player == null || population.Find(data, userId) is not { } simulated)
            return player;

        GeneratedBase generated = simulated.GetBase(faction, player[faction].Trophies);
        AddBase(player, generated, now);
        // The day number is part of the key: the stores stay the same from one midnight UTC to the
        // next and are then drawn anew.
        AddStores(player, faction, simulated.Chance["stores"][now / DAY], now);
        AddCards(player, generated, simulated.Chance["cards"]);
        AddStatistics(player[faction], generated.HqLevel, simulated.Chance["record"][(int)faction]);
        return player;
    }

    private void AddBase(Player player, GeneratedBase generated, long now)
    {
        if (!m_Bases.TryGetValue(generated, out BaseSnapshot? template))
            m_Bases[generated] = template = BaseSnapshot.Of(tables, generated);

        Side side = player[generated.Faction];
        side.BaseArea = template.AreaLevel;
        // Each visit gets new Building objects, because AddStores later writes this player's
        // production into them and the template is shared.
        foreach (BaseSnapshot.Building building in template.Buildings)
            side.Buildings[building.Id] = new Building { Type = building.Type, X = building.X, Z = building.Z, CountedAt = now };
        side.Traps = TrapNetwork.Of(template.Walls);
        side.Hero = Post(template.Hero);
        side.AirUnit = Post(template.AirUnit);

        string Post(string fullName)
        {
            // A name without a soldier card leaves the post empty; otherwise the player must also
            // own the card that is posted.
            if (tables.Soldiers.Get(NameId.Of(fullName)) is not { } card)
                return "";
            AddCard(player, card);
            return card.m_Name;
        }
    }

    /// <summary>What real attackers took stays missing for a day.</summary>
    private void AddStores(Player player, Faction faction, Chance today, long now)
    {
        var home = new Home(tables, player[faction]);
        foreach (CurrencyType currency in Raid.Lootable)
        {
            // Subtracted from today's stock and cut off at zero. With a capacity of 10000, a draw
            // of 0.5 and 2000 lost within the last 24 hours, 3000 remain.
            long lost = player[faction].Raids.Where(raid => raid.At > now - DAY).Sum(raid => raid.GetLoot(currency));
            long stored = (long)(home.GetCapacity(currency) * today[(int)currency].Between(0.3, 0.8));
            if (currency != CurrencyType.Gold || home.HqLevel >= ResourceRules.FIRST_LEVEL_WITH_GOLD)
                player.Wallet.Amounts[(int)Currencies.ConvertCurrency(currency, faction)] = Math.Max(0, stored - lost);
        }

        foreach ((int id, Building building, _) in home.All)
        {
            // Only producers have a row in this table; other buildings keep their value. Mixing in
            // the id lets two producers of one type differ.
            if (tables.ResourceProduction.TryGet(building.Type, out ResourceProduction? producer))
                building.Produced = producer.m_ProductionCapacity * today["producer"][id].Between(0.2, 0.9);
        }
    }

    private void AddCards(Player player, GeneratedBase generated, Chance chance)
    {
        foreach (SquadData card in TypicalPlayer.GetCards(tables, generated.Faction, generated.HqLevel))
            AddCard(player, card);

        // The generator is seeded from the player's Chance, so the squad changes only with the
        // faction, the level or the tables.
        SquadData[] squad = TypicalPlayer.ChooseSquad(tables, generated.Faction, generated.HqLevel, chance.ToRandom());
        Statistics statistics = player[generated.Faction].Statistics;
        statistics.LastSquad.AddRange(squad.Select(card => card.m_Name));
        foreach (SoldierData card in squad.OfType<SoldierData>())
            statistics.Deployed[card.m_Name] = chance[card.m_Name].Between(1, 100);
    }

    /// <summary>
    /// Writes by name, so a card added twice is no error and the later one stands. Cards other than
    /// spells get -1 charges.
    /// </summary>
    private static void AddCard(Player player, SquadData card) =>
        player.Belongings.Cards[card.m_Name] = new Card { Level = card.m_Level, Charges = (card as SpellData)?.m_Charges ?? -1 };

    private static void AddStatistics(Side side, int hqLevel, Chance chance)
    {
        Statistics statistics = side.Statistics;
        // The constant is a floor that holds even at zero trophies. With 1000 trophies and a draw
        // of 0.1 this gives 16 + 100 = 116 wins, and the three figures below are shares of that.
        statistics.Wins = MOST_EVENT_WINS_OF_BEGINNERS + (int)(side.Trophies * chance["wins"].Between(0.06, 0.12));
        statistics.ThreeStarWins = (int)(statistics.Wins * chance["stars"].Between(0.3, 0.7));
        statistics.Defenses = (int)(statistics.Wins * chance["defences"].Between(0.1, 0.3));
        statistics.Donations = MOST_EVENT_GIFTS_OF_BEGINNERS + (int)(statistics.Wins * chance["gifts"].Between(0.8, 3.0));
        statistics.HighestTrophies = side.Trophies + chance["best"].Between(0, 120);
        // Up to level 10 each level counts twice, above it once: level 5 gives 6 to 9 areas, level
        // 15 gives 21 to 24. The lower bound matters at level 1, where the sum could fall to -2.
        side.Boat.Areas = Math.Max(1, hqLevel + Math.Min(hqLevel, 10) - chance["areas"].Between(1, 4));
    }
}
