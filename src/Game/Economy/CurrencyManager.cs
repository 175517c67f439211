namespace Ironvale.Game;

/// <summary>
/// The player's balances. Callers name a currency, and the active faction determines its slot. Balances in a server response overwrite
/// all slots, except for what the game has booked since it sent the request. So whatever the game books by itself must be booked before the
/// request that reports it is created.
/// </summary>
public sealed partial class CurrencyManager : IBookings
{
    private readonly List<Currency> m_Currencies = [];

    /// <summary>Amounts that are spent but not yet confirmed by the server.</summary>
    private readonly Dictionary<CurrencyType, long> m_HeldBack = [];

    /// <summary>The sum of all amounts that the game has booked by itself, by slot.</summary>
    private readonly long[] m_Booked = new long[(int)FactionCurrency.NumTypes];

    /// <summary>The bookings that the response being handled includes; null if there is none.</summary>
    private long[]? m_Reported;

    static CurrencyManager() => Host.OnReset(static () =>
    {
        Instance = new CurrencyManager();
        OnCurrencySet = null;
        OnCurrencyAdded = null;
        OnCurrencyRemoved = null;
    });

    private CurrencyManager()
    {
    }

    /// <summary>Raised with the reason after the server's balances have been applied.</summary>
    public static event Action<string>? OnCurrencySet;

    public static event Action<CurrencyType, long>? OnCurrencyAdded;

    public static event Action<CurrencyType, long>? OnCurrencyRemoved;

    public static CurrencyManager Instance { get; private set; } = new();

    public void Initialize(PlayerUpdate? player)
    {
        CleanUp();
        if (player?.currency == null)
            return;
        for (int i = 0; i < player.currency.Length; i++)
            m_Currencies.Add(new Currency((FactionCurrency)i, player.currency[i]));
        m_Modifiers.AddRange(player.currencyDisplayModifiers ?? []);
        BraskAnalyticsManager.Instance?.SetInitialCurrencies(player.currency);
    }

    public void CleanUp()
    {
        m_Currencies.Clear();
        m_Modifiers.Clear();
        m_HeldBack.Clear();
    }

    public long[] GetCurrencies() => [.. m_Currencies.Select(static slot => slot.GetAmount())];

    public void SetCurrencies(long[] amounts, CurrencySource source) => SetCurrencies(source.ToString(), amounts);

    public void SetCurrencies(string source, long[] amounts)
    {
        foreach ((Currency slot, long amount) in m_Currencies.Zip(AddUnreported(amounts)))
            slot.SetAmount(amount);
        OnCurrencySet?.Invoke(source);
        BraskAnalyticsManager.Instance?.CurrencyServerUpdateAnalytics(source);
    }

    public long[] GetBookings() => [.. m_Booked];

    public bool HandleResponse(long[] reported, Func<bool> handler)
    {
        m_Reported = reported;
        try
        {
            return handler();
        }
        finally
        {
            m_Reported = null;
        }
    }

    /// <summary>Adds what the game has booked since the request to the balances in its response.</summary>
    public IEnumerable<long> AddUnreported(long[] amounts) =>
        m_Reported is { } reported ? amounts.Select((amount, slot) => amount + m_Booked[slot] - reported[slot]) : amounts;

    public long GetAmountOf(CurrencyType type) => SlotOf(type)?.GetAmount() ?? 0;

    /// <summary>The balance minus the amounts that are held back.</summary>
    public long GetFreeAmountOf(CurrencyType type) => Math.Max(0, GetAmountOf(type) - m_HeldBack.GetValueOrDefault(type));

    /// <summary>
    /// Reserves a price until the server has deducted it, so that it can't be spent twice; a negative price releases it.
    /// </summary>
    public void HoldBack(CurrencyType type, long price) => m_HeldBack[type] = Math.Max(0, m_HeldBack.GetValueOrDefault(type) + price);

    /// <summary>Holds back a price, and the Diamonds that the server will charge for any part that is missing.</summary>
    /// <returns>The action that releases both; further calls do nothing.</returns>
    public Action Reserve(CurrencyType type, long price)
    {
        long held = Math.Clamp(GetFreeAmountOf(type), 0, price);
        long diamonds = held < price ? BraskUtil.ExchangeToHardCurrency(type, (int)(price - held)) : 0;
        HoldBack(type, held);
        HoldBack(CurrencyType.HardCurrency, diamonds);
        return () =>
        {
            HoldBack(type, -held);
            HoldBack(CurrencyType.HardCurrency, -diamonds);
            held = diamonds = 0;
        };
    }

    public bool CanAffordCost(CurrencyType type, long cost) => GetFreeAmountOf(type) >= cost;

    /// <summary>Takes sixteen costs, indexed by slot.</summary>
    public bool CanAffordCosts(long[]? costs)
    {
        if (costs == null)
            return false;
        if (costs.Length != (int)FactionCurrency.NumTypes)
        {
            Log.Error("PlayerWallet: Number of costs in array do not match number of currency types!");
            return false;
        }

        return m_Currencies.Count == costs.Length
            && m_Currencies.Zip(costs).All(pair => pair.First.CanAfford(pair.Second + HeldBackOf(pair.First, pair.Second)));
    }

    public bool DeductCost(CurrencyType type, long cost, CurrencySource source)
    {
        if (SlotOf(type) is not { } slot || !slot.DeductAmount(cost))
            return false;
        Book(slot, -cost);
        OnCurrencyRemoved?.Invoke(type, cost);
        BraskAnalyticsManager.Instance?.CurrencyClientUpdateAnalytics(source);
        return true;
    }

    /// <summary>Deducts either all costs or none.</summary>
    public bool DeductCosts(long[]? costs, CurrencySource source)
    {
        if (!CanAffordCosts(costs))
            return false;
        for (int i = 0; i < costs!.Length; i++)
        {
            if (costs[i] == 0)
                continue;
            m_Currencies[i].DeductAmount(costs[i]);
            Book(m_Currencies[i], -costs[i]);
            OnCurrencyRemoved?.Invoke(Currencies.ConvertCurrency((FactionCurrency)i), costs[i]);
        }

        BraskAnalyticsManager.Instance?.CurrencyClientUpdateAnalytics(source);
        return true;
    }

    public void AddCurrency(CurrencyType type, long amount, CurrencySource source)
    {
        if (SlotOf(type) is { } slot)
            Book(slot, amount);
        ApplyServerChange(type, amount, source);
    }

    /// <summary>Adds an amount, or deducts a negative one, that the server has booked without sending its balances.</summary>
    public void ApplyServerChange(CurrencyType type, long amount, CurrencySource source)
    {
        SlotOf(type)?.AddAmount(amount);
        OnCurrencyAdded?.Invoke(type, amount);
        BraskAnalyticsManager.Instance?.CurrencyClientUpdateAnalytics(source);
    }

    /// <summary>What is held back from a slot of the played side matters only if the slot is charged at all.</summary>
    private long HeldBackOf(Currency slot, long cost) => cost == 0 ? 0 : m_HeldBack.Where(held => SlotOf(held.Key) == slot).Sum(static held => held.Value);

    private void Book(Currency slot, long amount) => m_Booked[(int)slot.GetCurrencyType()] += amount;

    private Currency? SlotOf(CurrencyType type)
    {
        int slot = (int)Currencies.ConvertCurrency(type, PlayerWallet.Get()?.GetPlayerFaction() ?? Faction.None);
        return slot >= 0 && slot < m_Currencies.Count ? m_Currencies[slot] : null;
    }
}
