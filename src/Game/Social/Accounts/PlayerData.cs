using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The player's state as the server sends it, in records shared by several responses.</summary>
public static class PlayerData
{
    private static PlayerBaseData? s_PlayerBaseData;

    static PlayerData() => Host.OnReset(static () => s_PlayerBaseData = null);

    /// <summary>The session's single base model.</summary>
    public static PlayerBaseData GetPlayerBaseData() => s_PlayerBaseData ??= new PlayerBaseData();

    public class PlayerUpdate
    {
        public string? userid;
        public string? password;
        public int[]? trophies;
        public int[]? pvp_tier;
        public int[]? baseArea;
        public long exp;
        public long exp1;
        public int level;
        public long[]? currency;
        public string? name;
        public string? json;
        public long serverTime;
        public int currentFaction;
        public int lastLevelRewarded;

        /// <summary>By server id.</summary>
        [JsonConverter(typeof(EntryWiseConverter<BuildingUpdate>))]
        public Dictionary<string, BuildingUpdate>? buildings;

        /// <summary>Cards and items.</summary>
        [JsonConverter(typeof(EntryWiseConverter<CardUpdate>))]
        public Dictionary<string, CardUpdate>? units;
        public LootCargo.CargoServerUpdate?[]? crates;
        public UserAllianceInfo? allianceinfo;
        public Dictionary<int, int>? keys;
        public CurrencyDisplayModifier[]? currencyDisplayModifiers;
    }

    public class BuildingUpdate
    {
        public const string STATE_COMPLETED = "0";

        public string buildingType = "";
        public string x = "0";
        public string z = "0";
        public string state = "";
        public int faction;
        public long startTime;
        public long startTimeResource;
        public int uncollectedResource;
    }

    public class CardUpdate
    {
        public string coreid = "";
        public int level;
        public int rank;
        public int amount;
        public long injuredTime;
        public int injuryState;
        public int charges;

        public override string ToString() => $"{coreid}{level}";
    }

    public class UserAllianceInfo
    {
        public int allianceID;
        public int rank;
    }

    /// <summary>The counts that missions, achievements and tips share.</summary>
    public abstract class AchievableUpdate
    {
        public int cur_count;
        public int str1_count;
        public int str2_count;
        public int rewarded;
    }

    public class AchievementUpdate : AchievableUpdate
    {
        public string achievementid = "";
    }

    public class TipUpdate : AchievementUpdate
    {
        public float complete_pct;
    }

    public class MissionUpdate : AchievableUpdate
    {
        public string missionid = "";
        public long start_time;
        public float complete_pct;
    }

    public class MegaMissionUpdate
    {
        public int cur_count;
        public int tier1_rewarded;
        public int tier2_rewarded;
        public int tier3_rewarded;
        public long start_time;
    }

    public class BuildingCompletionUpdate : ServerInterface.BaseServerResponse
    {
        public long gemCost;
        public long[]? cur;
        public long expEarned;
        public long exp;
        public ServerInterface.AreaUnlock? areaUnlock;
        public ServerInterface.GetAchievableListResponse? achievables;
    }

    public class AreaUnlockUpdate : ServerInterface.BaseServerResponse
    {
        public long[]? cur;
        public long baseAreaLevel;
        public ServerInterface.AreaUnlock? areaUnlock;
        public ServerInterface.GetAchievableListResponse? achievables;
    }
}
