/*
 * Keeps one entry per owned card in a dictionary keyed by core id, so that a card's levels share
 * that entry. Gains in play enter through Add and server records through UpdateCardFromServer;
 * both first look up the row in CardDB, and log an error and change nothing if there is none. New
 * entries are built by Create, which stores them under the row's core id. The look-ups at the end
 * turn a card that isn't owned into null, 0 or NO_LEVEL.
 */
namespace Ironvale.Game;

/// <summary>All of the player's cards of one kind, for both factions, by core id.</summary>
public sealed class Roster<TItem> : Dictionary<int, TItem>
    where TItem : class, IRosterItem, IRosterEntry, new()
{
    /// <summary>
    /// Static members exist once per TItem, so each kind of roster has its own event and clears its
    /// own subscribers on a reset.
    /// </summary>
    static Roster() => Host.OnReset(static () => OnNewRosterCardAdded = null);

    public static event Action? OnNewRosterCardAdded;

    /// <summary>A card that is already owned only gains copies, regardless of the level in the id.</summary>
    public void Add(int cardID, int count, string source)
    {
        SquadData? data = CardDB.Get(cardID);
        if (data == null)
        {
            Log.Error($"Roster.Add() Invalid unit ID {cardID}");
            return;
        }

        if (TryGetValue(data.m_CoreID, out TItem? held))
        {
            held.AddCards(count, source);
            return;
        }

        // The entry needs its row before SetNew, which builds its key from the row's name. The
        // event comes last, so handlers already find the card here.
        Create(data, count).SetNew();
        BraskAnalyticsManager.Instance?.NewCardGainedAnalytics(source, data.m_CoreID);
        OnNewRosterCardAdded?.Invoke();
    }

    /// <summary>A card that is already owned keeps its count and level.</summary>
    public void UpdateCardFromServer(CardUpdate update)
    {
        SquadData? data = CardOf(update);
        if (data == null)
        {
            Log.Error($"Roster.Add() Invalid card ID {update.coreid} {update.level}");
            return;
        }

        // The amount in the record counts only for a card that is created here. InitFromServer
        // then runs for old and new entries alike.
        if (!TryGetValue(data.m_CoreID, out TItem? item))
            item = Create(data, update.amount);
        item.InitFromServer(update);
    }

    /// <summary>Replaces the owned card with the given record.</summary>
    public void CheatCard(CardUpdate update)
    {
        SquadData? data = CardOf(update);
        if (data == null)
            Log.Error($"Roster.Cheat() Invalid card ID for {update.coreid} {update.level}");
        else
            Create(data, update.amount).InitFromServer(update);
    }

    public TItem? SafeGet(int coreUnitID)
    {
        if (TryGetValue(coreUnitID, out TItem? item))
            return item;
        Log.Info($"Roster.SafeGet() could not find unit with ID '{coreUnitID}'");
        return null;
    }

    public TItem? SafeGetByName(string unitName)
    {
        if (TryGetValue(NameId.Of(unitName), out TItem? item))
            return item;
        Log.Info($"Roster.SafeGetByName() could not find unit with name '{unitName}'");
        return null;
    }

    public int GetCount(int coreUnitID) => SafeGet(coreUnitID)?.GetCount() ?? 0;

    public int GetLevel(int coreUnitID)
    {
        if (SafeGet(coreUnitID) is { } item)
            return item.GetLevel();
        Log.Info($"Roster.GetLevel() {coreUnitID} is not on roster");
        return CardData.NO_LEVEL;
    }

    /// <summary>
    /// Evaluated lazily: adding a new card while looping over the result makes the enumeration
    /// throw.
    /// </summary>
    public IEnumerable<TItem> GetItemsForFaction(Faction faction) => Values.Where(item => item.GetSquadData().m_Faction == faction);

    private static SquadData? CardOf(CardUpdate update) =>
        CardDB.Get(CardNames.NameLevelToID(update.coreid, update.level));

    /// <summary>
    /// Assigning through the indexer replaces an entry of the same core id, which CheatCard relies
    /// on; the dictionary's own Add would throw.
    /// </summary>
    private TItem Create(SquadData data, int count)
    {
        var item = new TItem();
        item.Init(data.m_ID, count);
        return this[data.m_CoreID] = item;
    }
}
