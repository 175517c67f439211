namespace Ironvale.Server;

/// <summary>Opens crates, grants their contents and describes them in the format that the client's reveal screen expects.</summary>
internal sealed class Loot(DesignTables tables, TaskBook tasks, EventScores events)
{
    /// <summary>Rolls a crate for a faction and tier and grants its contents.</summary>
    public CargoOpenedResult Open(Request request, string cargo, Faction faction, int tier)
    {
        OpenedCrate crate = Grant(request, cargo, faction, tier);

        // Currency alone comes in a pouch, which the player gets without an opening.
        if (crate.Drops.Cards.Count + crate.Drops.Items.Count > 0)
            tasks.Note(request, AchievableType.CargoOpen);
        return Describe(request.Player, crate);
    }

    /// <summary>Like <see cref="Open"/>, for goods that the player doesn't see as a crate.</summary>
    public CargoOpenedResult Unpack(Request request, string cargo, Faction faction, int tier) =>
        Describe(request.Player, Grant(request, cargo, faction, tier));

    /// <summary>Grants what a store offer contains.</summary>
    public CargoOpenedResult Deliver(Request request, StoreData offer)
    {
        Player player = request.Player;
        return offer.m_ItemType == StoreItemType.Cargo
            ? Open(request, offer.m_CargoContentID1, player.Faction, player.Played.Tier)
            : Unpack(request, offer.m_CargoContentID1, player.Faction, player.Played.Tier);
    }

    /// <summary>Like <see cref="Open"/>, but the crate can be rerolled once, until the next one is opened.</summary>
    public CargoOpenedResult OpenWithReroll(Request request, string cargo, Faction faction, int tier)
    {
        tasks.Note(request, AchievableType.CargoOpen);
        OpenedCrate crate = Grant(request, cargo, faction, tier);
        request.Player.Belongings.Rerollable = crate;
        return Describe(request.Player, crate);
    }

    /// <summary>Replaces the contents of the last opened crate with a new roll.</summary>
    /// <returns>The new contents; null if there is no such crate or its contents can't be taken back.</returns>
    public DropTableResult? Reroll(Request request) => request.Player.Belongings.Rerollable is { } old && old.TryTakeBack(request.Player)
        ? DescribeContents(request.Player, Grant(request, old.Cargo, old.Faction, old.Tier, old.Drops.Cards.Values.Sum()))
        : null;

    /// <summary>The result for a crate that was not opened: no contents and an unchanged wallet.</summary>
    public static CargoOpenedResult Nothing(Player player) => Describe(player, new OpenedCrate { Faction = player.Faction, Tier = player.Played.Tier });

    /// <summary>Gives loose cards that the client reveals as a crate. They count for tasks and events like those of any other.</summary>
    public void GiveCards(Request request, string name, int amount)
    {
        AddCards(tables, request.Player, name, amount);
        events.Note(request, AchievableType.CardCollectFaction, request.Player.Faction.ToString(), amount);
        NoteCards(request, name, amount);
    }

    public static void AddCards(DesignTables tables, Player player, string name, int amount)
    {
        if (!player.Belongings.Cards.TryGetValue(name, out Card? card))
            player.Belongings.Cards.Add(name, card = Card.Make(tables, name));
        card.Spare += amount;
    }

    private static CargoOpenedResult Describe(Player player, OpenedCrate crate) => new()
    {
        success = true,
        cargoCoreID = crate.Cargo,
        RerollEnabled = player.Belongings.Rerollable == crate,
        cargoes = [],
        dropTableResult = DescribeContents(player, crate),
    };

    private static DropTableResult DescribeContents(Player player, OpenedCrate crate)
    {
        long[] added = new long[player.Wallet.Amounts.Length];
        foreach ((CurrencyType currency, int amount) in crate.Drops.Currencies)
            added[(int)Currencies.ConvertCurrency(currency, crate.Faction)] += amount;
        return new DropTableResult
        {
            coreid = crate.Cargo,
            faction = (int)crate.Faction,
            pvpTier = crate.Tier,
            cards = [.. crate.Drops.Cards.Select(card => new CardInfo { quantity = card.Value, coreid = card.Key })],
            items = [.. crate.Drops.Items.Select(item => new ItemInfo { quantity = item.Value, id = item.Key })],
            cur_added = added,
            cur = [.. player.Wallet.Amounts],
        };
    }

    /// <summary>The first <c>countedCards</c> cards replace others that already counted for tasks and events.</summary>
    private OpenedCrate Grant(Request request, string cargo, Faction faction, int tier, int countedCards = 0)
    {
        Player player = request.Player;
        DropResult drops = new DropRoller(tables, Dice.Shared, faction, tier).OpenCargo(cargo);
        List<string> newCards = [.. drops.Cards.Keys.Where(card => !player.Belongings.Cards.ContainsKey(card))];
        foreach ((CurrencyType currency, int amount) in drops.Currencies)
            player.Wallet.Change(Currencies.ConvertCurrency(currency, faction), amount, "crate " + cargo);
        foreach ((string item, int amount) in drops.Items)
            player.Belongings.Items[item] = player.Belongings.Items.GetValueOrDefault(item) + amount;

        if (drops.Cards.Values.Sum() - countedCards is > 0 and int gained)
            events.Note(request, AchievableType.CardCollectFaction, faction.ToString(), gained);
        foreach ((string card, int amount) in drops.Cards)
        {
            AddCards(tables, player, card, amount);
            if (amount > countedCards)
                NoteCards(request, card, amount - countedCards);
            countedCards = Math.Max(0, countedCards - amount);
        }

        player.Belongings.Rerollable = null;
        return new OpenedCrate { Cargo = cargo, Faction = faction, Tier = tier, Drops = drops, NewCards = newCards };
    }

    private void NoteCards(Request request, string name, int amount) => tasks.Note(
        request, AchievableType.CardCollectFaction, faction: tables.GetCardDataByName(name)?.m_Faction ?? Faction.None, amount: amount);
}
