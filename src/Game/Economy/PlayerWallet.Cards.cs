/*
 * Holds units, spells and items in three collections and decides to which of them a card belongs.
 * UpdateCard and CheatCard take a record and let Route choose by looking up the card's id in the
 * unit and spell tables. AddCardToWallet takes a name and chooses by the type of the card's data
 * instead. The getters for whole collections hand out the collections themselves, so changes made
 * through them affect the wallet.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>The player's cards and items.</summary>
public sealed partial class PlayerWallet
{
    private readonly Roster<RosterUnit> m_Roster = [];
    private readonly Roster<RosterSpell> m_SpellRoster = [];
    private readonly ItemCollection m_Items = new();

    public Roster<RosterUnit> GetUnitRoster() => m_Roster;

    public Roster<RosterSpell> GetSpellRoster() => m_SpellRoster;

    public ItemCollection GetItems() => m_Items;

    public IEnumerable<RosterUnit> GetAllRosterUnits() => m_Roster.Values;

    public IEnumerable<RosterSpell> GetAllRosterSpells() => m_SpellRoster.Values;

    /// <summary>None means the active faction.</summary>
    public IEnumerable<RosterUnit> GetCurrentRosterUnits(Faction faction = Faction.None) =>
        m_Roster.GetItemsForFaction(faction == Faction.None ? Played.Side : faction);

    public IEnumerable<RosterSpell> GetCurrentRosterSpells() => m_SpellRoster.GetItemsForFaction(Played.Side);

    /// <summary>
    /// Units are searched before spells, and null means that neither roster has the id. The cast
    /// gives both sides of ?? a common type.
    /// </summary>
    public IRosterItem? GetRosterItem(int coreID) =>
        m_Roster.GetValueOrDefault(coreID) ?? (IRosterItem?)m_SpellRoster.GetValueOrDefault(coreID);

    public IRosterItem? GetRosterItemByName(string name) => GetRosterItem(NameId.Of(name));

    public bool TryGetRosterItemByName(string name, [NotNullWhen(true)] out IRosterItem? item)
    {
        item = GetRosterItemByName(name);
        return item != null;
    }

    /// <summary>Routes the record by its card id; anything that is neither a unit nor a spell is an item.</summary>
    public void UpdateCard(CardUpdate update) =>
        Route(update, m_Roster.UpdateCardFromServer, m_SpellRoster.UpdateCardFromServer);

    public void CheatCard(CardUpdate update) => Route(update, m_Roster.CheatCard, m_SpellRoster.CheatCard);

    public static void AddCardToWallet(string cardName, int quantity, string source)
    {
        // The id for level 1 stands for the card, both in the data lookup and in the roster.
        int id = CardNames.NameLevelToID(cardName, 1);
        // Data of another type is passed over without a message; only missing data is logged.
        // Without a wallet, nothing is added.
        switch (CardDB.Get(id))
        {
            case SoldierData:
                Get()?.m_Roster.Add(id, quantity, source);
                break;
            case SpellData:
                Get()?.m_SpellRoster.Add(id, quantity, source);
                break;
            case null:
                Log.Error($"CargoManager.AddCardToWallet() No data for card {cardName}");
                break;
        }
    }

    private void Route(CardUpdate update, Action<CardUpdate> toUnits, Action<CardUpdate> toSpells)
    {
        int id = CardNames.NameLevelToID(update.coreid, update.level);
        if (SoldierDB.Contains(id))
            toUnits(update);
        else if (SpellDB.Contains(id))
            toSpells(update);
        else
            m_Items.UpdateItemFromServer(update);
    }
}
