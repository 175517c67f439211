using System.Text.Json;

namespace Ironvale.Game;

/// <summary>Cards: levelling, ranking up, healing, recharging.</summary>
public sealed partial class ServerInterface
{
    /// <summary>True while the server's cards may still lack what the player has resupplied.</summary>
    public static bool IsResupplyQueued => GameClientRPC.Instance is { } client
        && (client.IsQueued(Routes.UNIT_START_HEAL) || client.IsQueued(Routes.UNIT_COMPLETE_HEAL) || client.IsQueued(Routes.UNIT_RECHARGE));

    public static void CardLevelUp(IRosterItem card, bool usePremiumCurrency, int cardCount, int creditCost, int premiumCost)
    {
        SquadData data = card.GetSquadData();
        var analytics = new CardLevelUpAnlytcs(data.m_Name, data.m_Level, cardCount, card.GetCoreID(), creditCost, premiumCost);
        Action release = CurrencyManager.Instance.Reserve(CurrencyType.Unit, creditCost)
            + CurrencyManager.Instance.Reserve(CurrencyType.HardCurrency, premiumCost);
        Send(new RPCRequestDictWithCache<CardLevelUpAnlytcs>(
            Routes.UNIT_LVL_UP, BuildJson(new CardLevelUpRequest { coreid = data.m_Name, instantBuild = usePremiumCurrency }), analytics, OnCardLevelUp)
        {
            ReleasePrice = release,
        });
    }

    public static void CompleteHeal(IRosterItem card, int totalCost) => InstantCompleteHeal(Describe(card), totalCost);

    public static void InstantCompleteHeal(HealInfo heal, int totalCost)
    {
        heal.instant_heal = 1;
        SendHeal(Routes.UNIT_COMPLETE_HEAL, heal, mineralCost: 0, premiumCost: totalCost);
    }

    public static void StartHeal(IRosterItem card, int totalCost) => StartHealTimer(Describe(card), totalCost);

    public static void StartHealTimer(HealInfo heal, int totalCost) =>
        SendHeal(Routes.UNIT_START_HEAL, heal, mineralCost: totalCost, premiumCost: 0);

    /// <summary>Reports a spell's charges after one was added.</summary>
    public static void UpdateCharges(RosterSpell spell) => InstantCompleteCharge(
        new ChargeUpdates { units = [new ChargeInfo { coreid = spell.GetSquadData().m_Name, charges = spell.GetCurrentCharges() }] },
        spell.GetData().m_RechargeCost);

    public static void InstantCompleteCharge(ChargeUpdates updates, int totalCost) =>
        Send(new RPCRequestResponse<HealResponse>(Routes.UNIT_RECHARGE, BuildJson(updates), static reply =>
        {
            SetCurrencies(CurrencySource.recharge, reply.cur);
            return true;
        })
        {
            ReleasePrice = CurrencyManager.Instance.Reserve(CurrencyType.Metal, totalCost),
        });

    public static void TryRankup(string id) => Send(new RPCRequestResponse<RankupResponse>(
        Routes.UNIT_RANK_UP, BuildJson(new RankupRequest { coreid = id }), static reply =>
        {
            RankupManager.Instance?.OnTryRankupResponse(reply);
            return true;
        },
        WhenRefused(static () => RankupManager.Instance?.OnRequestError())));

    /// <summary>Needs a development server.</summary>
    public static void TryAllRankup() => Send(new RPCRequestResponse<RankupAllResponse>(
        Routes.DEV_RANKUP_ALL_UNIT, "", static reply =>
        {
            RankupManager.Instance?.OnTryAllRankupResponse(reply);
            return true;
        },
        WhenRefused(static () => RankupManager.Instance?.OnRequestError())));

    private static HealInfo Describe(IRosterItem card) => new() { units = [new UnitHealInfo { coreid = card.GetSquadData().m_Name }] };

    private static void SendHeal(string path, HealInfo heal, int mineralCost, int premiumCost)
    {
        List<AnalyticsPayload?> analytics =
            [.. heal.units.Select(unit => BraskAnalyticsManager.Instance?.CreateCardResuppliedAnalytics(unit.coreid, mineralCost, premiumCost))];
        // Both routes charge Metal; the split is for analytics only.
        Action release = CurrencyManager.Instance.Reserve(CurrencyType.Metal, mineralCost + premiumCost);
        SendPaid<List<AnalyticsPayload?>, HealResponse>(path, BuildJson(heal), analytics, OnHealUnit, release);
    }

    private static bool OnCardLevelUp(CardLevelUpAnlytcs sent, Dictionary<string, JsonElement> reply)
    {
        Log.Info($"ServerInterface.OnCardLevelUp() Test caching {sent.Name} {sent.Level}");
        if (!reply.TryGetValue("unit", out JsonElement unit))
        {
            Log.Error("ServerInterface.OnCardLevelUp() Response does not contain unit");
            return false;
        }

        var card = SafeDeserialize<CardUpdate>(unit.GetRawText());
        if (card == null)
        {
            Log.Info("ServerInterface.OnCardLevelUp() Could not de-serialize card update");
            return false;
        }

        if (reply.TryGetValue("achievables", out JsonElement text)
            && SafeDeserialize<GetAchievableListResponse>(text.GetRawText()) is { } achievables
            && !UpdateAchievables(achievables))
            return false;
        if (reply.TryGetValue("cur", out JsonElement amounts))
            SetCurrenciesIfPresent(CurrencySource.card_level_up, SafeDeserialize<long[]>(amounts.GetRawText()));

        PlayerWallet wallet = PlayerWallet.Get()!;
        IRosterItem? item = wallet.GetRosterItemByName(card.coreid);

        // Another device may have spent the copies or the Credits, or raised the card's level itself.
        if (card.level != sent.Level)
            (item as IRosterEntry)?.Init(CardNames.NameLevelToID(card.coreid, card.level), card.amount);
        wallet.UpdateCard(card);
        int change = item == null ? 0 : item.GetCount() - sent.CardCount;
        BraskAnalyticsManager.Instance?.CardLeveledUpAnalytics(sent.Name, card.coreid, sent.Level, sent.unitCost, sent.hardCost);
        BraskAnalyticsManager.Instance?.CardTokensUpdatedAnalytics("levelup", sent.ID, change);
        return true;
    }

    private static bool OnHealUnit(List<AnalyticsPayload?> analytics, HealResponse reply)
    {
        SetCurrencies(CurrencySource.heal_unit, reply.cur);
        foreach (AnalyticsPayload? payload in analytics)
            BraskAnalyticsManager.Instance?.SendCardResuppliedAnalytics(payload);
        return true;
    }

    /// <summary>The card's state at the time the level-up was requested.</summary>
    public readonly record struct CardLevelUpAnlytcs(string Name, int Level, int CardCount, int ID, int unitCost, int hardCost);
}
