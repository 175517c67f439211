namespace Ironvale.Game;

/// <summary>
/// Reports wallet changes as differences from the last report. A change is seen twice, when the client applies it and when the server
/// confirms it, so each source is only reported by the side that reported it first. A skipped change becomes part of the next report.
/// </summary>
public sealed partial class BraskAnalyticsManager
{
    private static readonly (FactionCurrency Slot, string Word, Action<CrossSessionData, float> AddSpent)[] s_ReportedSlots =
    [
        (FactionCurrency.Oil, "oil_brask", static (data, spent) => data.TotalBraskOilspent += spent),
        (FactionCurrency.SkarnOil, "oil_skarn", static (data, spent) => data.TotalSkarnOilspent += spent),
        (FactionCurrency.Metal, "minerals_brask", static (data, spent) => data.TotalBraskMineralsSpent += spent),
        (FactionCurrency.SkarnMetal, "minerals_skarn", static (data, spent) => data.TotalSkarnMineralsSpent += spent),
        (FactionCurrency.Unit, "credits_brask", static (data, spent) => data.TotalBraskCreditsSpent += spent),
        (FactionCurrency.SkarnUnit, "credits_skarn", static (data, spent) => data.TotalSkarnCreditsSpent += spent),
        (FactionCurrency.Gold, "intel_brask", static (data, spent) => data.TotalBraskIntelSpent += spent),
        (FactionCurrency.SkarnGold, "intel_skarn", static (data, spent) => data.TotalSkarnIntelSpent += spent),
        (FactionCurrency.AllianceCurrency, "alliance_funds", static (data, spent) => data.TotalAllianceCurrencySpent += spent),
        (FactionCurrency.HardCurrency, "diamonds", static (data, spent) => data.TotalDiamondsSpent += spent),
        (FactionCurrency.PersistentEventCurrency, "event_generic_funds", static (data, spent) => data.TotalSpentEventGeneric += spent),
    ];

    private readonly HashSet<string> m_CurrencyServerSources = [];
    private readonly HashSet<string> m_CurrencyClientSources = [];
    private long[]? m_LastCurrenciesReported;

    public void SetInitialCurrencies(long[] amounts) => m_LastCurrenciesReported = [.. amounts];

    public void CurrencyClientUpdateAnalytics(CurrencySource source) =>
        OnCurrenciesChanged(source.ToString(), m_CurrencyClientSources, m_CurrencyServerSources);

    public void CurrencyServerUpdateAnalytics(string source) => OnCurrenciesChanged(source, m_CurrencyServerSources, m_CurrencyClientSources);

    private void OnCurrenciesChanged(string source, HashSet<string> thisSide, HashSet<string> otherSide)
    {
        if (source == nameof(CurrencySource.none))
        {
            SetInitialCurrencies(CurrencyManager.Instance.GetCurrencies());
        }
        else if (!otherSide.Contains(source))
        {
            thisSide.Add(source);
            Send("currency_updated", () => TakeCurrencyChanges(source));
        }
    }

    /// <summary>Returns null if nothing has changed.</summary>
    private AnalyticsPayload? TakeCurrencyChanges(string source)
    {
        if (m_LastCurrenciesReported is not { } before)
        {
            Log.Error("[BraskAnalyticsManager] CurrencyUpdatedAnalyticsInternal: Cannot send analytic  last currencies reported is null, "
                + "must call SetInitialCurrencies() first");
            return null;
        }

        long[] now = m_LastCurrenciesReported = CurrencyManager.Instance.GetCurrencies();
        if (now.SequenceEqual(before))
            return null;

        AnalyticsPayload changes = new() { ["source"] = source }, amounts = [];
        foreach ((FactionCurrency slot, string word, Action<CrossSessionData, float> addSpent) in s_ReportedSlots)
        {
            long change = now.ElementAtOrDefault((int)slot) - before.ElementAtOrDefault((int)slot);
            changes[word + "_changed"] = change;
            if (change > 0)
            {
                amounts[word + "_earned"] = change;
            }
            else if (change < 0)
            {
                amounts[word + "_spent"] = (float)-change;
                addSpent(m_CrossSessionData, -change);
            }
        }

        return changes.With(amounts);
    }
}
