using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>
/// Everything a battle needs to know before its scene loads; also stored in its replay.
/// There is one current record for the whole run, so a field that a launch leaves alone keeps the previous battle's value.
/// </summary>
public sealed partial class BattleInitData
{
    private static BattleInitData? s_Singleton;
    private static ReplayData? s_ReplayData;

    [JsonInclude] private BattleCard[] m_Cards = [];
    [JsonInclude] private int m_LeaderID = CardData.INVALID_ID;
    [JsonInclude] private int m_GarrisonHeroID = CardData.INVALID_ID;
    [JsonInclude] private int m_GarrisonAirUnitID = CardData.INVALID_ID;
    [JsonInclude] private int[] m_SpellIDs = [];
    [JsonInclude] private int[] m_LeaderSpellIDs = [];
    [JsonInclude] private bool m_SkipPreBattle;
    [JsonInclude] private bool m_IsPvp;
    [JsonInclude] private bool m_IsChallenge;
    [JsonInclude] private string m_PvpOpponentID = "";
    [JsonInclude] private string m_TextName = "";
    [JsonInclude] private string m_AttackerName = "";
    [JsonInclude] private float m_BattleTime;
    [JsonInclude] private int m_PvpMatchID;
    [JsonInclude] private string m_EnemyMapName = "Level01";
    [JsonInclude] private string m_NodeID = "";
    [JsonInclude] private string m_PveDataID = "";
    [JsonInclude] private string m_PveBaseName = "";
    [JsonInclude] private long[] m_Currency = new long[(int)FactionCurrency.NumTypes];
    [JsonInclude] private string m_CampaignHero = "";
    [JsonInclude] private OpponentData m_OpponentData = new();
    [JsonInclude] private int m_TrophiesWon;
    private int m_TrophiesLost;
    [JsonInclude] private Faction m_MapFaction;

    static BattleInitData() => Host.OnReset(static () =>
    {
        s_Singleton = null;
        s_ReplayData = null;
    });

    public enum BattleCardSource
    {
        None = -1,

        /// <summary>The player's own roster.</summary>
        Self,

        /// <summary>Lent by the campaign map.</summary>
        Campaign,
        Tutorial,
    }

    public static BattleInitData Get() => s_Singleton ??= new BattleInitData();

    /// <summary>The replay being watched, or null.</summary>
    public static ReplayData? GetReplayData() => s_ReplayData;

    public static void SetFromReplayData(ReplayData replay)
    {
        s_ReplayData = replay;
        s_Singleton = replay.InitData;
    }

    /// <summary>The leader comes first.</summary>
    public void SetSoldiers(BattleCard[] cards) => m_Cards = cards;

    public BattleCard[] GetCards() => m_Cards;

    /// <summary>The ids of all units and spells that the attacker brings.</summary>
    public IEnumerable<int> GetCardIDs() => [.. m_Cards.Select(static card => card.ID), .. m_SpellIDs, .. m_LeaderSpellIDs];

    public int GetRank(int unitID)
    {
        foreach (BattleCard card in m_Cards)
        {
            if (card.ID == unitID)
                return card.Rank;
        }

        return RankupData.NO_RANK;
    }

    public void SetLeader(int id) => m_LeaderID = id;

    public int GetLeader() => m_LeaderID;

    public void SetGarrisonHero(int id) => m_GarrisonHeroID = id;

    public int GetGarrisonHero() => m_GarrisonHeroID;

    public void SetGarrisonAirUnit(int id) => m_GarrisonAirUnitID = id;

    public int GetGarrisonAirUnit() => m_GarrisonAirUnitID;

    /// <summary>The flare comes first.</summary>
    public void SetSpells(int[] ids) => m_SpellIDs = ids;

    public int[] GetSpells() => m_SpellIDs;

    public void SetLeaderSpells(int[] ids) => m_LeaderSpellIDs = ids;

    public int[] GetLeaderSpells() => m_LeaderSpellIDs;

    public void SetSkipPreBattle(bool skip) => m_SkipPreBattle = skip;

    public bool SkipPreBattle() => m_SkipPreBattle || BraskDebugOptions.CheatSkipPrebattle.IsSet();

    /// <summary>Also brings the pre-battle screens back.</summary>
    public void SetPvp(bool isPvp)
    {
        m_IsPvp = isPvp;
        m_SkipPreBattle = false;
    }

    public bool IsPvp() => m_IsPvp;

    public void SetChallenge(bool isChallenge) => m_IsChallenge = isChallenge;

    public bool IsChallenge() => m_IsChallenge;

    public void SetPvpOpponentID(string id) => m_PvpOpponentID = id;

    public string GetPvpOpponentID() => m_PvpOpponentID;

    public void SetTextName(string text) => m_TextName = text;

    /// <summary>The display name of the attacked base.</summary>
    public string GetTextName() => m_TextName;

    public void SetAttackerName(string name) => m_AttackerName = name;

    public string GetAttackerName() => m_AttackerName;

    public void SetBattleTime(float seconds) => m_BattleTime = seconds;

    public float GetBattleTime() => m_BattleTime;

    public void SetPvpMatchID(int id) => m_PvpMatchID = id;

    public int GetPvpMatchID() => m_PvpMatchID;

    public void SetEnemyMapName(string scene) => m_EnemyMapName = scene;

    public string GetEnemyMapName() => m_EnemyMapName;

    public void SetNode(string nodeID) => m_NodeID = nodeID;

    public string GetNode() => m_NodeID;

    public void SetPveDataID(string id) => m_PveDataID = id;

    public string GetPveDataID() => m_PveDataID;

    public PveMapData? GetPveData() => PveMapDB.Get(m_PveDataID);

    /// <summary>The attacked camp of the campaign; null in all other battles.</summary>
    public PveMapData? GetCamp() => !m_IsPvp && GetPveData() is { m_Type: PveMapType.Campaign } camp ? camp : null;

    /// <summary>What the map can be attacked from: land, sea or both. Unassigned for an unknown map.</summary>
    public MovementElement GetMapElement() => m_IsPvp ? MovementElement.Both : GetPveData()?.m_MapElement ?? MovementElement.Unassigned;

    public void SetPveBaseName(string name) => m_PveBaseName = name;

    public string GetPveBaseName() => m_PveBaseName;

    public void SetCampaignHero(string coreID) => m_CampaignHero = coreID;

    public string GetCampaignHero() => m_CampaignHero;

    /// <summary>The loot, indexed by <see cref="FactionCurrency"/>.</summary>
    public void SetCurrencies(long[] amounts) => m_Currency = amounts;

    public long[] GetCurrencies() => m_Currency;

    /// <summary>The loot is stored in the slots of the opposite faction, unless the player watches a raid on their own base.</summary>
    public long GetCurrency(CurrencyType currencyType)
    {
        bool isOwnBase = m_IsPvp && m_MapFaction != Faction.None;
        FactionCurrency slot = isOwnBase
            ? Currencies.ConvertCurrency(currencyType, m_MapFaction)
            : BraskUtil.ConvertCurrency(currencyType, opposite: true);
        return m_Currency[(int)slot];
    }

    public OpponentData GetOpponentData() => m_OpponentData;

    public void SetTrophies(int won, int lost)
    {
        m_TrophiesWon = won;
        m_TrophiesLost = lost;
    }

    public int GetTrophiesOnWin() => m_TrophiesWon;

    public int GetTrophiesOnLoss() => m_TrophiesLost;

    public void SetMapFaction(Faction faction) => m_MapFaction = faction;

    public Faction GetMapFaction() => m_MapFaction;

    /// <summary>One of the attacker's unit cards.</summary>
    [method: JsonConstructor]
    public readonly record struct BattleCard(
        [property: JsonInclude] int ID, [property: JsonInclude] int Rank, [property: JsonInclude] BattleCardSource Source);
}
