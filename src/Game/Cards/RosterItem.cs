/*
 * Joins a row of the tables with a count of spare copies, as the common base of owned units and
 * spells. Init must find the row first: without one the simple getters return neutral values, but
 * GetData throws. LevelUp pays with copies, moves the entry to the next level's row, lets the
 * subclass react through OnLevelUp and then reports to the server. The entry object stays the same
 * over all levels; only its row changes.
 */
namespace Ironvale.Game;

/// <summary>
/// A card that the player owns, with its spare copies. Level-ups apply locally at once; the server's response settles the price.
/// </summary>
public abstract class RosterItem<TData> : IRosterItem, IRosterEntry
    where TData : SquadData
{
    private const string NEW_UNIT_KEY = "NewUnit";

    private TData? m_Data;
    private int m_Count;

    protected int Rank { get; set; }

    public TData GetData() => m_Data ?? throw new InvalidOperationException("The card has no row");

    public SquadData GetSquadData() => GetData();

    public Type GetCardType() => typeof(TData);

    public int GetCoreID() => m_Data?.m_CoreID ?? CardData.INVALID_ID;

    public int GetID() => m_Data?.m_ID ?? CardData.INVALID_ID;

    public int GetLevel() => m_Data?.m_Level ?? CardData.NO_LEVEL;

    public Rarity GetRarity() => m_Data?.m_Rarity ?? Rarity.Common;

    public int GetCount() => m_Count;

    public int GetRank() => Rank;

    public int GetAPCost() => m_Data switch
    {
        SoldierData soldier => soldier.m_CostAP,
        SpellData spell => spell.m_CostAP,
        _ => 0,
    };

    public virtual void Init(int id, int count)
    {
        // The cast gives null both for an unknown id and for a row of another kind, such as a
        // spell's id given to a unit. The count is set even then.
        m_Data = CardDB.Get(id) as TData;
        if (m_Data == null)
            Log.Error($"{GetType().Name}.Init() Initializing with invalid ID {id}");
        m_Count = count;
    }

    public abstract void InitFromServer(CardUpdate update);

    public void AddCards(int numCards, string source)
    {
        m_Count += numCards;
        BraskAnalyticsManager.Instance?.CardTokensUpdatedAnalytics(source, GetCoreID(), numCards);
    }

    public bool DonateCard()
    {
        if (m_Count < 1)
            return false;
        m_Count--;
        return true;
    }

    /// <summary>
    /// A card without a row counts as finished, which keeps it out of every level-up.
    /// </summary>
    public bool IsMaxLevel() => m_Data == null || m_Data.GetNextLevelData() == null;

    public bool CanLevelUp() => CanLevelUpWith(0);

    /// <summary>
    /// Tests for a next level, its cost row, the headquarters level and the copies, but not for
    /// currency. If 10 cards are needed and 7 are spare, 3 more copies make it true and 2 don't.
    /// </summary>
    public bool CanLevelUpWith(int copies) => !IsMaxLevel()
        && NextLevelCost() is { } cost
        && BraskUtil.GetPlayerHQLevel() >= cost.m_RequiredHQLevel[(int)GetRarity()]
        && m_Count + copies >= cost.m_CardCost[(int)GetRarity()];

    public void LevelUp(bool canSpendHardCurrency)
    {
        if (!CanLevelUp())
            return;
        // CanLevelUp has proved that the cost row exists. It is read before m_Data changes,
        // because afterwards GetLevel() + 1 would point one level further.
        UnitLevelCost next = NextLevelCost()!;
        int rarity = (int)GetRarity();
        // The server is sent the count from before the deduction.
        int cardCount = m_Count;
        m_Count -= next.m_CardCost[rarity];
        (int credits, int diamonds) = SplitPrice(next.m_ArdelCost[rarity], canSpendHardCurrency);
        PlayerWallet.Get()?.AwardXP(next.m_PlayerXP[rarity]);
        UI.NonCombatHud.Get()?.UnitXPGain += next.m_PlayerXP[rarity];

        // The row has to change before OnLevelUp, since a spell caps its added charge by the new
        // row's maximum. The server call follows, so the card it receives already has the new
        // level.
        m_Data = GetData().GetNextLevelData();
        OnLevelUp();
        ServerInterface.CardLevelUp(this, canSpendHardCurrency, cardCount, credits, diamonds);
        EventProgressionHandler.HandleCardUpgrade();
    }

    public int GetTNL() => NextLevelCost()?.m_CardCost[(int)GetRarity()] ?? 0;

    /// <summary>
    /// With 4 cards needed, 3 spare ones give 0.75 and 9 give 1. If there is no next cost, GetTNL
    /// is 0 and the result is 0, without a division.
    /// </summary>
    public float GetProgressPercent() => GetTNL() is >= 1 and int needed ? Math.Clamp((float)m_Count / needed, 0, 1) : 0;

    public bool IsNew() => PlayerPreferences.HasFlagBool(NewKey) && PlayerPreferences.GetFlagBool(NewKey);

    public void SetNew() => PlayerPreferences.SetFlagBool(NewKey, true);

    public void ClearNew() => PlayerPreferences.SetFlagBool(NewKey, false);

    public override string ToString() => m_Data?.ToString() ?? "INAVLID ROSTER ITEM";

    protected virtual void OnLevelUp()
    {
    }

    /// <summary>
    /// The flag lies in the player's preferences and not in the entry, so it is found by the row's
    /// name.
    /// </summary>
    private string NewKey => NEW_UNIT_KEY + m_Data?.m_Name;

    private UnitLevelCost? NextLevelCost() => UnitLevelCostDB.Get(GetLevel() + 1);

    /// <summary>Missing Credits are paid for in Diamonds, if the player agreed.</summary>
    private static (int Credits, int Diamonds) SplitPrice(int credits, bool canSpendHardCurrency)
    {
        // Only computes the split and deducts nothing. For a price of 500 with 420 free and
        // consent given, 80 are lacking: the result is 420 Credits and the Diamonds for 80.
        // Without consent, or if 500 can be afforded, it is 500 and 0. The clamp keeps the
        // shortfall between 0 and the price.
        CurrencyManager wallet = CurrencyManager.Instance;
        if (!canSpendHardCurrency || wallet.CanAffordCost(CurrencyType.Unit, credits))
            return (credits, 0);
        int lacking = (int)Math.Clamp(credits - wallet.GetFreeAmountOf(CurrencyType.Unit), 0, credits);
        return (credits - lacking, Currencies.ExchangeToHardCurrency(DBManager.Tables, CurrencyType.Unit, lacking));
    }
}
