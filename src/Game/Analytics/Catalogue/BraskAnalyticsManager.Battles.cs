namespace Ironvale.Game;

/// <summary>Events of battles and the world map.</summary>
public sealed partial class BraskAnalyticsManager
{
    private const int REPORTED_LEADER_SPELLS = 2;

    private readonly List<int> m_IDHolder = [];

    public void WorldMapNodeUnlockedAnalytics(int cost) => Send("world_map_node_unlocked", () => WorldMapManager.Get() is not { } map ? null : new()
    {
        ["nodes_unlocked"] = map.GetUnlockedNodeCount(),
        ["current_nodes_spawned"] = map.GetSpawnedBattleCount(),
        ["spawnable_nodes_unlocked"] = map.GetTotalSpawnableAreaCount(),
        ["max_battles_available"] = map.GetInvasionMaxForLevel(),
        ["radar_level"] = map.GetRadarLevel(),
        ["mineral_cost"] = cost,
    });

    public void BattleStartAnalytics() => Send("battle_start", static () =>
    {
        WorldMapManager.WorldMapPersistantData map = WorldMapManager.GetWorldMapPersistantData();
        return new AnalyticsPayload
        {
            ["current_nodes_spawned"] = map.WorldMapSpawnedNodes,
            ["spawnable_nodes_unlocked"] = map.TotalSpawnableArea,
            ["max_battles_available"] = map.InvasionMaxForLevel,
        }.With(DescribeBattle());
    });

    public void BattleOverAnalytics(int oil, int minerals, int intel, int trophyChange, int diamonds)
    {
        if (!m_Initialized)
            return;
        AnalyticsPayload outcome = DescribeBattle().With(new()
        {
            ["battle_result"] = BattleStats.StarsEarned,
            ["opponent_oil_taken"] = oil,
            ["opponent_minerals_taken"] = minerals,
            ["opponent_intel_taken"] = intel,
            ["trophy_change"] = trophyChange,
            ["loot_diamonds"] = diamonds,
        });
        foreach ((int index, BattleInitData.BattleCard card) in BattleInitData.Get().GetCards().Index())
            Send("battle_card_used", DescribeBattleCard(card, index + 1).With(outcome));

        if (BattleStats.StarsEarned > 0)
            m_CrossSessionData.TotalBattlesWon++;
        UpdateHighestCampaign();
        Send("battle_end", outcome);
    }

    private static AnalyticsPayload DescribeBattle()
    {
        BattleInitData battle = BattleInitData.Get();
        bool isPvp = battle.IsPvp();
        Faction player = Wallet.GetPlayerFaction();
        var payload = new AnalyticsPayload
        {
            ["battle_type"] = GetBattleType(battle),
            ["battle_context"] = "normal",
            ["play_key"] = battle.GetNode(),
            ["enemy_id"] = isPvp ? battle.GetPvpOpponentID() : battle.GetPveDataID(),
            ["opponent_pvp_trophies"] = isPvp ? battle.GetOpponentData().GetTrophies() : null,
            ["opponent_faction"] = Factions.OppositeFaction(player),
        };

        // A rival's loot is in the slots of the base's own faction, which need not be the opposite one.
        foreach ((CurrencyType type, string word) in s_Resources)
            payload[$"opponent_{word}_available"] = battle.GetCurrency(type);
        return payload;
    }

    private static string GetBattleType(BattleInitData battle)
    {
        if (battle.IsPvp())
            return "pvp";
        return PveMapDB.Get(battle.GetPveDataID())?.m_Type is PveMapType.Tutorial or PveMapType.Campaign ? "cam" : "pve";
    }

    private AnalyticsPayload DescribeBattleCard(BattleInitData.BattleCard card, int slot)
    {
        if (CardDB.Get(card.ID) is not { } data)
            return [];
        var payload = new AnalyticsPayload { ["card_name"] = data.m_Name };
        if (data is SoldierData soldier)
        {
            payload["card_movement_type"] = soldier.m_MoveType.ToString();
            payload["card_class"] = GetCardClass(soldier);
            payload["card_rank"] = card.Rank;
            if (slot == 1)
                AddLeaderSpellUses(payload, soldier, card.Rank);
        }
        else
        {
            payload["card_rank"] = Wallet.GetRosterItem(data.m_CoreID)?.GetRank();
        }

        return payload.With(new()
        {
            ["card_times_deployed"] = BattleStats.GetUsedCardCount(card.ID) is > 0 and int times ? times : null,
            ["card_level"] = data.m_Level,
            ["squad_slot"] = slot,
            ["shared_hero"] = false,
            ["skin_used"] = "default",
        });
    }

    private void AddLeaderSpellUses(AnalyticsPayload payload, SoldierData leader, int rank)
    {
        m_IDHolder.Clear();
        leader.GetSpells(rank, m_IDHolder);
        foreach ((int index, int spellID) in m_IDHolder.Take(REPORTED_LEADER_SPELLS).Index())
        {
            if (BattleStats.GetUsedLeaderSpellCount(spellID) is > 0 and int uses && SpellDB.Contains(spellID))
                payload[$"skill_{index + 1}_uses"] = uses;
        }
    }

    private void UpdateHighestCampaign()
    {
        CrossSessionData data = m_CrossSessionData;
        foreach (PveMapData map in PveMapDB.GetValues())
        {
            bool isCompleted = map.m_Type == PveMapType.Campaign && map.m_Faction != Wallet.GetPlayerFaction() && Wallet.HasKey(map.m_CompleteID);
            if (isCompleted && map.m_Level > data.HighestCampaignCompletedLevel)
            {
                data.HighestCampaignCompletedName = map.m_ID;
                data.HighestCampaignCompletedLevel = map.m_Level;
            }
        }
    }
}
