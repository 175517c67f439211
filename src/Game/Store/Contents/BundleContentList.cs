/*
 * Turns an offer's drop table into a row of filled slots. Show first hides the old entries, then
 * adds crates, cards, items and currencies in that order, so the later ones are the first to be
 * dropped when MaxBundleContents is reached. Slots are pooled: m_NextSlot counts those in use, and
 * the ones after it stay inactive for a later offer. While adding cards, the list also records the
 * best one for its readers.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Lists what an offer contains in the slots below it. Entries that find no slot are left out.</summary>
public sealed class BundleContentList : Behaviour
{
    /// <summary>
    /// With three named items each is listed by name; with four, the list falls back to one entry
    /// per rarity.
    /// </summary>
    private const int MOST_NAMED_ITEMS = 3;

    private readonly List<BundleContentItem> m_ContentItems = [];
    private int m_NextSlot;

    /// <summary>Copied for each entry.</summary>
    [Authored] public BundleContentItem? Slot { get; private set; }
    [Authored] public int MaxBundleContents { get; private set; } = 10;

    /// <summary>The rarest of the named cards.</summary>
    public SquadData? HighestHero { get; private set; }

    /// <summary>The best guaranteed rarity of an offer that names no cards.</summary>
    public RarityWithCount HighestRarity { get; private set; }

    /// <summary>
    /// The pool may be longer than the current offer, so its unused tail is cut off here.
    /// </summary>
    public IEnumerable<BundleContentItem> ShownItems => m_ContentItems.Take(m_NextSlot);

    private static DesignTables Tables => DBManager.Tables;

    private static int Tier => PlayerWallet.Get()!.GetPvPTier();

    /// <summary>The server draws the contents for the played faction, also if the offer is for both.</summary>
    private static Faction Faction => PlayerWallet.Get()!.GetPlayerFaction();

    public void Show(StoreData offer)
    {
        ClearContentItems();
        // An offer without a drop table leaves the list empty.
        if (StoreRules.GetDropTable(Tables, offer) is { } table)
            AddDropTableContents(offer, table);
    }

    private void ClearContentItems()
    {
        // Starting again at zero hands out the existing slots before new ones are copied.
        m_NextSlot = 0;
        HighestHero = null;
        HighestRarity = RarityWithCount.None;
        m_ContentItems.ForEach(static slot => slot.Object.Active = false);
    }

    private void AddDropTableContents(StoreData offer, DropTableData table)
    {
        foreach ((CargoGrade grade, MinMax range) in Tables.CalculateCargoGradesMinMax(table, Faction, Tier))
            TryGetNextContentItem()?.PopulateFromCargo(grade.ToString(), range, offer);
        AddCards(offer, table);
        AddItems(offer, table);
        foreach ((CurrencyType currency, MinMax range) in Tables.CalculateCurrenciesMinMax(table, Faction, Tier))
        {
            // A currency without a matching kind takes no slot. The amount shown is the guaranteed
            // minimum, not the range.
            if (ContentsItem.ConvertToBundleContents(currency, out BundleContents kind))
                TryGetNextContentItem()?.Populate(kind, offer, CurrencyTexts.GetLocalName(currency), range.Min);
        }
    }

    private void AddCards(StoreData offer, DropTableData table)
    {
        Dictionary<string, MinMax> named = Tables.CalculateCardIDsMinMax(table, Faction, Tier);
        // Rarities are worked out when no card is named, so HighestHero and HighestRarity are
        // never both set for one offer.
        Dictionary<Rarity, MinMax> rarities = named.Count > 0 ? [] : Tables.CalculateCardRaritiesMinMax(table, Faction, Tier);
        // Added before the single entries, so that the total still finds a slot when they fill the
        // rest.
        AddTotal(offer, BundleContents.Cards, Tables.CalculateCardMinMax(table, Faction, Tier), [.. named.Values, .. rarities.Values]);
        foreach ((string key, MinMax range) in named)
        {
            // The card is looked up first, so an unknown key uses up no slot. Cards that find no
            // slot are not considered for HighestHero either.
            if (CardDB.GetCardDataByName(key) is not { } card || TryGetNextContentItem() is not { } slot)
                continue;
            slot.PopulateSpecificHero(key, range, offer);
            if (HighestHero == null || card.m_Rarity > HighestHero.m_Rarity)
                HighestHero = card;
        }

        foreach ((Rarity rarity, MinMax range) in rarities)
        {
            if (TryGetNextContentItem() is not { } slot)
                return;
            slot.PopulateRarityCard(rarity, range, offer);
            // HighestRarity starts at None, whose rarity is -1, so the first real rarity replaces
            // it.
            if (rarity > HighestRarity.Rarity)
                HighestRarity = new RarityWithCount(rarity, range.Min);
        }
    }

    private void AddItems(StoreData offer, DropTableData table)
    {
        Dictionary<string, MinMax> named = Tables.CalculateItemIDsMinMax(table, Faction, Tier);
        Dictionary<Rarity, MinMax> rarities = [];
        if (named.Count > MOST_NAMED_ITEMS)
        {
            named = [];
            rarities = Tables.CalculateItemRaritiesMinMax(table, Faction, Tier);
        }
        AddTotal(offer, BundleContents.Items, Tables.CalculateItemMinMax(table, Faction, Tier), [.. named.Values, .. rarities.Values]);
        foreach ((string id, MinMax range) in named)
            TryGetNextContentItem()?.PopulateItemID(id, range, offer);
        foreach ((Rarity rarity, MinMax range) in rarities)
            TryGetNextContentItem()?.PopulateRarityItem(rarity, range, offer);
    }

    /// <summary>Only guaranteed kinds get a slot of their own, so draws whose kind is open would otherwise not be shown at all.</summary>
    private void AddTotal(StoreData offer, BundleContents kind, MinMax total, MinMax[] listed)
    {
        // With a total of at least 10 and listed entries guaranteeing 2 and 3, 10 > 5 and the
        // total is shown. If the entries guarantee all 10, it would add nothing and is left out.
        if (total.Min > listed.Sum(static range => range.Min))
            TryGetNextContentItem()?.PopulateTotal(kind, total, offer);
    }

    private BundleContentItem? TryGetNextContentItem()
    {
        if (m_NextSlot >= MaxBundleContents)
            return null;
        // The pool grows by one when its last slot is in use. After an offer with six entries, one
        // with four reuses the first four and copies nothing.
        if (m_NextSlot == m_ContentItems.Count)
            m_ContentItems.Add(World.Copy(Slot!, Transform));
        BundleContentItem slot = m_ContentItems[m_NextSlot++];
        slot.Object.Active = true;
        UIZoopAnimation.StartZoop(slot.Icon!.Object, true);
        return slot;
    }
}
