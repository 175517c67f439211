namespace Ironvale.Game;

/// <summary>Events of the player's cards.</summary>
public sealed partial class BraskAnalyticsManager
{
    private const int DAY_ZERO_LEVEL_UPS = 10, DAY_ZERO_NEW_CARDS = 5;

    public void CardLeveledUpAnalytics(string name, string cardName, int level, int creditCost, int premiumCost)
    {
        if (!m_Initialized)
            return;
        var payload = new AnalyticsPayload { ["card_name"] = name };
        if (CardDB.Get(CardNames.NameLevelToID(cardName, level)) is { } data)
        {
            payload["card_class"] = GetCardClass(data);
            payload["card_rank"] = Wallet.GetRosterItem(data.m_CoreID)?.GetRank();
            payload[data.m_Faction == Faction.Brask ? "credits_brask_spent" : "credits_skarn_spent"] = creditCost;
        }

        m_CrossSessionData.TotalCardLevelUps++;
        Send("card_level_up", payload.With(new() { ["card_level"] = level, ["used_diamonds"] = premiumCost }));
        if (m_CrossSessionData is { TotalCardLevelUps: >= DAY_ZERO_LEVEL_UPS, SentCardLevelUpDayZeroEvent: false })
            SendOnDayZero("card_levelup_10_day0", () => m_CrossSessionData.SentCardLevelUpDayZeroEvent = true);
    }

    public AnalyticsPayload? CreateCardResuppliedAnalytics(string cardName, int mineralCost, int premiumCost) => Build(() =>
    {
        var payload = new AnalyticsPayload { ["card_name"] = cardName };
        if (Wallet.GetRosterItemByName(cardName) is not { } card)
            return payload;
        return payload.With(new()
        {
            ["card_class"] = GetCardClass(card.GetSquadData()),
            ["card_level"] = card.GetLevel(),
            ["mineral_cost"] = mineralCost,
            ["used_diamonds"] = card is RosterUnit ? premiumCost : null,
            ["card_rank"] = card.GetRank(),
        });
    });

    public void SendCardResuppliedAnalytics(AnalyticsPayload? payload) => Send("card_resupply", payload);

    public void RankUpAnalytics(CardUpdate update) => Send("card_rank_up", () => DescribeRankUp(update));

    public void NewCardGainedAnalytics(string source, int coreID)
    {
        if (!m_Initialized)
            return;
        SquadData? data = Wallet.GetRosterItem(coreID)?.GetSquadData();
        m_CrossSessionData.TotalUniqueCards++;
        Send("new_card_obtained", new AnalyticsPayload
        {
            ["source"] = source,
            ["card_class"] = GetCardClass(data),
            ["card_name"] = data?.m_FullName,
            ["was_cargo"] = source is "cargo" or "cargo_victory" or "cargo_store" or "cargo_iap" or "cargo_alliance",
            ["was_reward"] = source is "cargo_victory",
            ["was_purchase"] = source is "cargo_store" or "cargo_iap" or "cargo_alliance" or "alliance",
            ["was_gacha"] = source is "gacha",
            ["total_cards"] = Wallet.GetUnitRoster().Count + Wallet.GetSpellRoster().Count,
        });
        if (m_CrossSessionData is { TotalUniqueCards: >= DAY_ZERO_NEW_CARDS, SentCardGainedDayZeroEvent: false })
            SendOnDayZero("new_cards_5_day0", () => m_CrossSessionData.SentCardGainedDayZeroEvent = true);
    }

    public void CardTokensUpdatedAnalytics(string source, int coreID, int change) => Send("card_tokens_updated", () =>
    {
        SquadData? data = Wallet.GetRosterItem(coreID)?.GetSquadData();
        return new()
        {
            ["source"] = source,
            ["card_class"] = GetCardClass(data),
            ["card_name"] = data?.m_Name,
            ["card_tokens_changed"] = change,
            ["card_tokens_earned"] = change > 0 ? change : null,
            ["card_tokens_spent"] = change < 0 ? -change : null,
        };
    });

    public void CardUpdatedAnalytics() => Send("card_updated");

    private static string? GetCardClass(SquadData? card) => card switch
    {
        SoldierData soldier => soldier.m_Class.ToString(),
        SpellData => "command",
        _ => null,
    };

    private static AnalyticsPayload? DescribeRankUp(CardUpdate update)
    {
        if (Wallet.GetRosterItemByName(update.coreid) is not RosterUnit unit)
        {
            Log.Error("RankUpAnalytics is failed");
            return null;
        }

        string name = unit.GetData().m_Name;
        var payload = new AnalyticsPayload { ["card_name"] = name, ["card_level"] = update.level, ["card_rank"] = update.rank };
        if (RankupDB.Instance.Get(name, update.rank ?? 0) is not { } rank)
            return payload;
        if (CostDB.Instance.GetCollection(rank.CostCoreID)?.Rows is not { Count: > 0 } costs)
            return null;
        foreach ((int index, CostData cost) in costs.Index())
        {
            payload[$"custom_attribute_{index}"] = cost.GetLocalNameByCostType();
            payload[$"custom_metric_{index}"] = cost.Quantity;
        }

        return payload;
    }
}
