namespace Ironvale.Server;

/// <summary>Opens crates, grants their contents and describes them in the format that the client's reveal screen expects.</summary>
internal sealed class Loot(DesignTables tables, TaskBook tasks, EventScores events)
{
    /// <summary>Rolls a crate for a faction and tier and grants its contents.</summary>
    public object Open(Request request, string cargo, Faction faction, int tier)
    {
        Player player = request.Player;
        DropResult drops = new DropRoller(tables, Random.Shared, faction, tier).OpenCargo(cargo);
        long[] added = new long[player.Wallet.Amounts.Length];
        foreach ((CurrencyType currency, int amount) in drops.Currencies)
        {
            FactionCurrency slot = Currencies.ConvertCurrency(currency, faction);
            player.Wallet.Change(slot, amount, "crate " + cargo);
            added[(int)slot] += amount;
        }

        foreach ((string card, int amount) in drops.Cards)
        {
            AddCards(tables, player, card, amount);
            tasks.Note(request, AchievableType.CardCollectFaction, faction: tables.GetCardDataByName(card)?.m_Faction ?? faction, amount: amount);
        }

        if (drops.Cards.Count > 0)
            events.Note(request, AchievableType.CardCollectFaction, faction.ToString(), drops.Cards.Values.Sum());
        foreach ((string item, int amount) in drops.Items)
            player.Belongings.Items[item] = player.Belongings.Items.GetValueOrDefault(item) + amount;
        return Describe(player, cargo, faction, tier, drops, added);
    }

    /// <summary>The result for a crate that was not opened: no contents and an unchanged wallet.</summary>
    public static object Nothing(Player player) => Describe(
        player, "", player.Faction, player.Played.Tier, new DropResult(), new long[player.Wallet.Amounts.Length]);

    public static void AddCards(DesignTables tables, Player player, string name, int amount)
    {
        if (!player.Belongings.Cards.TryGetValue(name, out Card? card))
            player.Belongings.Cards.Add(name, card = Card.Make(tables, name));
        card.Spare += amount;
    }

    private static object Describe(Player player, string cargo, Faction faction, int tier, DropResult drops, long[] added) => new
    {
        success = true,
        cargoCoreID = cargo,
        RerollEnabled = false,
        cargoes = Array.Empty<object>(),
        dropTableResult = new
        {
            coreid = cargo,
            faction = (int)faction,
            pvpTier = tier,
            cards = drops.Cards.Select(card => new { quantity = card.Value, coreid = card.Key }),
            items = drops.Items.Select(item => new { quantity = item.Value, id = item.Key }),
            cur_added = added,
            cur = player.Wallet.Amounts.ToArray(),
        },
    };
}
