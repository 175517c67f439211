namespace Ironvale.Game;

/// <summary>The player's settings and "already seen" flags, stored on this device.</summary>
public static class PlayerPreferences
{
    public const string HAS_JOINED_ALLIANCE = "HasJoinedAlliance";

    private const string PVP_TIER_UNLOCKED = "PvPTierUnlocked";
    private const string KEY_LANGUAGE = "Language";
    private const string NO_LANGUAGE = "none";
    private const string ACTIVITY_LOG = "ActivityLog";
    private const string ATTACK_REPORT = "AttackReport";
    private const string HEADQUARTERS_REACHED = "HeadquartersReached";

    /// <summary>The tier that was reached but not celebrated yet, or -1.</summary>
    public static int UnlockedTier
    {
        get => HasInt(PVP_TIER_UNLOCKED) ? GetInt(PVP_TIER_UNLOCKED) : -1;
        set => SetInt(PVP_TIER_UNLOCKED, value);
    }

    /// <summary>The level of the played side's headquarters that was reached but not celebrated yet, or -1.</summary>
    public static int UncelebratedHeadquarters
    {
        get => HasInt(ForFaction(HEADQUARTERS_REACHED)) ? GetInt(ForFaction(HEADQUARTERS_REACHED)) : -1;
        set => SetInt(ForFaction(HEADQUARTERS_REACHED), value);
    }

    public static bool HasJoinedAlliance => HasFlagBool(HAS_JOINED_ALLIANCE) && GetFlagBool(HAS_JOINED_ALLIANCE);

    public static void SetLanguage(string code) => Prefs.SetText(KEY_LANGUAGE, code);

    /// <summary>"none" on a new device.</summary>
    public static string? GetLanguage()
    {
        string code = Prefs.GetText(KEY_LANGUAGE, NO_LANGUAGE);
        return code.Length == 0 ? null : code;
    }

    /// <summary>Returns a random id that is made on first use and then kept.</summary>
    public static string GetOrCreateGuid(string key)
    {
        if (!Prefs.Has(key))
            Prefs.SetText(key, Guid.NewGuid().ToString());
        return Prefs.GetText(key);
    }

    public static void SetFlagBool(string key, bool value) => Prefs.SetInt(key, value ? 1 : 0);

    public static bool GetFlagBool(string key) => HasInt(key) ? Prefs.GetInt(key) != 0 : Miss(key, false);

    public static bool HasFlagBool(string key) => Prefs.Has(key);

    public static void SetInt(string key, int value) => Prefs.SetInt(key, value);

    public static int GetInt(string key) => HasInt(key) ? Prefs.GetInt(key) : Miss(key, -1);

    public static bool HasInt(string key) => Prefs.Has(key);

    public static void SetLastActivityLogForFaction(int id) => SetInt(ForFaction(ACTIVITY_LOG), id);

    public static int GetLastActivityLogByFaction() => GetInt(ForFaction(ACTIVITY_LOG));

    public static void SetLastAttackReport(int id) => SetInt(ForFaction(ATTACK_REPORT), id);

    public static int GetLastAttackReportByFaction() => GetInt(ForFaction(ATTACK_REPORT));

    /// <summary>The log's numbers count all players' battles, so each account on this device has its own last one.</summary>
    private static string ForFaction(string key) =>
        key + (Played.Side == Faction.Brask ? Faction.Brask : Faction.Skarn) + Played.UserID;

    private static T Miss<T>(string key, T value)
    {
        Log.Info($"[PlayerPreferences] Key not found: {key}");
        return value;
    }
}
