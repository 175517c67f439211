using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Ironvale.Game;

/// <summary>The values that every record carries.</summary>
public sealed partial class BraskAnalyticsManager
{
    private const int EVENT_CURRENCIES = 5;

    private static readonly (Faction Faction, string Word)[] s_Factions = [(Faction.Brask, "brask"), (Faction.Skarn, "skarn")];

    private static readonly (CurrencyType Type, string Word)[] s_Resources =
        [(CurrencyType.Oil, "oil"), (CurrencyType.Metal, "minerals"), (CurrencyType.Gold, "intel")];

    public void OnUpdateCommonData()
    {
        SetMetric("user_id", AccountsManager.GetBraskPlayerID());
        SetAttribute("language", LocUtil.GetLanguageForCode(LocUtil.GetCurrentLanguageCode()));
        SetAttribute("social_platform_id", GetSignInHash());
        SetAttribute("quality_level", QualityManager.GetQuality().ToString());
        SetMetric("platform", GetPlatform());
        SetMetric("platform_version", Device.Os);
        SetMetric("model", Device.Model);
        SetMetric("client_version", App.Version);
        SetAttribute("tutorial_completed", TutorialChunkPlayer.IsBaseTutorialComplete());
        if (PlayerWallet.Get() is { } wallet)
            UpdatePlayer(wallet);
        UpdateCurrentCurrencies(CurrencyManager.Instance.GetCurrencies());
        UpdateCrossSessionData();
        SaveCrossSessionData();
    }

    /// <param name="amounts">By wallet slot; empty before the wallet is filled.</param>
    public static void UpdateCurrentCurrencies(long[] amounts)
    {
        long AmountIn(FactionCurrency slot) => amounts.ElementAtOrDefault((int)slot);

        try
        {
            foreach ((CurrencyType type, string word) in s_Resources.Append((CurrencyType.Unit, "credits")))
                SetFactionMetrics($"user_funds_{word}", faction => AmountIn(Currencies.ConvertCurrency(type, faction)));
            SetMetric("user_funds_alliance", AmountIn(FactionCurrency.AllianceCurrency));
            SetMetric("user_funds_diamonds", AmountIn(FactionCurrency.HardCurrency));
            SetMetric("user_funds_event_generic", AmountIn(FactionCurrency.PersistentEventCurrency));
            for (int i = 1; i <= EVENT_CURRENCIES; i++)
                SetMetric($"user_funds_event_{i}", AmountIn(FactionCurrency.PersistentEventCurrency + i));
            foreach ((CurrencyType type, string word) in s_Resources)
                SetFactionMetrics($"passive_base_{word}", faction => PlayerBase.GetProductionRateForType(type, faction));
        }
        catch (Exception problem)
        {
            // The exception being reported may have left the base in any state.
            Log.Warning($"couldn't add currencies: {problem.Message}");
        }
    }

    public void UpdateCrossSessionData()
    {
        CrossSessionData data = m_CrossSessionData;
        SetMetric("total_usd_spent", data.TotalUSDSpent);
        SetMetric("total_spent_intel_brask", data.TotalBraskIntelSpent);
        SetMetric("total_spent_oil_brask", data.TotalBraskOilspent);
        SetMetric("total_spent_minerals_brask", data.TotalBraskMineralsSpent);
        SetMetric("total_spent_credits_brask", data.TotalBraskCreditsSpent);
        SetMetric("total_spent_intel_skarn", data.TotalSkarnIntelSpent);
        SetMetric("total_spent_oil_skarn", data.TotalSkarnOilspent);
        SetMetric("total_spent_minerals_skarn", data.TotalSkarnMineralsSpent);
        SetMetric("total_spent_credits_skarn", data.TotalSkarnCreditsSpent);
        SetMetric("total_spent_alliance", data.TotalAllianceCurrencySpent);
        SetMetric("total_spent_diamonds", data.TotalDiamondsSpent);
        SetMetric("total_spent_event_generic", data.TotalSpentEventGeneric);
        SetMetric("max_campaign_completed", data.HighestCampaignCompletedName);
        SetMetric("max_campaign_completed_id", data.HighestCampaignCompletedLevel);
        SetMetric("battles_won", data.TotalBattlesWon);
        SetMetric("days_since_install", GetTotalDaysSinceInstall());
        SetAttribute("install_time", new DateTime(data.InstallTime).ToString("u", CultureInfo.InvariantCulture));
        SetAttribute("appsflyer_media_source", data.AppsflyerMediaSource);
        SetAttribute("appsflyer_campaign", data.AppsflyerCampaign);
        SetAttribute("ab_test", data.ABTest);
    }

    private static void UpdatePlayer(PlayerWallet wallet)
    {
        SetAttribute("user_faction", wallet.GetPlayerFaction().ToString());
        SetMetric("user_level", wallet.GetPlayerLevel());
        SetMetric("faction_level", wallet.GetPlayerLevel());
        SetFactionMetrics("xp_total", wallet.GetXP);
        SetAttribute("user_alliance_id", wallet.GetPlayerAlliance());
        SetFactionMetrics("pvp_tier", wallet.GetPvPTier);
        SetFactionMetrics("pvp_trophies", wallet.GetTrophies);
    }

    /// <summary>A sign-in id is enough to open its account, so records only contain a one-way hash of it.</summary>
    private static string GetSignInHash()
    {
        AccountsManager? accounts = AccountsManager.Instance;
        ISignIn? linked = accounts?.FirstPartyBraskLink != null ? Host.Services.FirstParty
            : accounts?.FacebookBraskLink != null ? Host.Services.SocialNetwork
            : null;
        return linked == null ? "NOT_LINKED" : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(STREAM + linked.UserId)));
    }

    private static void SetFactionMetrics<T>(string prefix, Func<Faction, T> valueOf)
    {
        foreach ((Faction faction, string word) in s_Factions)
            SetMetric($"{prefix}_{word}", valueOf(faction));
    }

    private static void SetMetric(string key, object? value) => Analytics.Instance?.UpdateCommonMetric(key, value);

    private static void SetAttribute(string key, object? value) => Analytics.Instance?.UpdateCommonAttribute(key, value);
}
