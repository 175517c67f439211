namespace Ironvale.Game;

/// <summary>The game account stored on this device. The password is only kept in the protected store.</summary>
public sealed partial class AccountsManager : Singleton<AccountsManager>
{
    private const string PLAYER_ID = "PLAYER_ID_PREFS";
    private const string PASSWORD = "PLAYER_PASS_PREFS";
    private const string PLAYER_NAME = "PLAYER_NAME_PREFS";
    private const string LEVEL = "PLAYER_LEVEL_PREFS";
    private const string BIG_BATTLE = "PLAYER_BIGBATTLE_PREFS";
    private const string SOCIAL_LINKING = "SOCIAL_LINKING_PREF";
    private const string GDPR_ACCEPTED = "GDPR_ACCEPTED_PREF";

    /// <summary>A password that the protected store couldn't take, for example on a full disk. It serves until the game ends.</summary>
    private static string? s_UnstoredPassword;

    static AccountsManager() => Host.OnReset(static () => s_UnstoredPassword = null);

    public static string GetBraskPlayerID() => Prefs.GetText(PLAYER_ID);

    public static void SetBraskPlayerID(string id) => Prefs.SetText(PLAYER_ID, id);

    public static string GetBraskPlayerPassword()
    {
        if (s_UnstoredPassword != null)
            return s_UnstoredPassword;
        if (Prefs.Has(PASSWORD))
            ProtectPlainPassword();
        return Secrets.Get(PASSWORD) ?? Prefs.GetText(PASSWORD);
    }

    public static void SetBraskPlayerPassword(string password) => s_UnstoredPassword = Secrets.Set(PASSWORD, password) ? null : password;

    /// <summary>True if this device can't log in by itself: it is new, or its password is lost.</summary>
    public static bool NeedsAccount() => GetBraskPlayerID().Length == 0 || GetBraskPlayerPassword().Length == 0;

    public static string GetBraskPlayerName() => Prefs.GetText(PLAYER_NAME);

    public static void SetBraskPlayerName(string name) => Prefs.SetText(PLAYER_NAME, name);

    public static int GetBraskPlayerLevel() => Prefs.GetInt(LEVEL);

    public static void SetBraskPlayerLevel(int level) => Prefs.SetInt(LEVEL, level);

    public static bool GetBraskPlayerCompletedBigBattle() => Prefs.GetInt(BIG_BATTLE) > 0;

    public static void SetBraskPlayerCompletedBigBattle(bool completed) => Prefs.SetInt(BIG_BATTLE, completed ? 1 : 0);

    public static int GetSocialLinkingEnabled() => Prefs.GetInt(SOCIAL_LINKING, 1);

    public static bool IsSocialLinkingEnabled() => GetSocialLinkingEnabled() == 1;

    public static void SetSocialLinkingEnabled(bool enabled) => Prefs.SetInt(SOCIAL_LINKING, enabled ? 1 : 0);

    public static bool GetGDPRAccepted() => Prefs.GetInt(GDPR_ACCEPTED) >= 1 || BraskDebugOptions.CheatHidePopups.IsSet();

    public static void SetGDPRAccepted() => Prefs.SetInt(GDPR_ACCEPTED, 1);

    public static string GetDisplayName(string name) => PlayerNameRules.IsUnnamed(name) ? LocUtil.Localize("Text_PlayerName_Default") : name;

    /// <summary>This device's account in the form of a link, without its password.</summary>
    public static SocialLinkResponse GetBraskPlayerAccount() =>
        new() { userid = GetBraskPlayerID(), username = GetBraskPlayerName(), level = GetBraskPlayerLevel() };

    /// <summary>Makes a linked account this device's account.</summary>
    public static void SetBraskPlayerAccount(SocialLinkResponse account)
    {
        SetBraskPlayerID(account.userid ?? "");
        SetBraskPlayerPassword(account.password ?? "");
        SetBraskPlayerName(account.username ?? "");
        SetBraskPlayerLevel(account.level);
        SetBraskPlayerCompletedBigBattle(account.bigBattleComplete);
        // If the game quit before saving, it would keep the old id with the new password and could never log in again.
        Prefs.Save();
    }

    /// <summary>Earlier installs kept the password in the preferences. It stays there only if the protected store can't take it.</summary>
    private static void ProtectPlainPassword()
    {
        if (Secrets.Get(PASSWORD) == null && !Secrets.Set(PASSWORD, Prefs.GetText(PASSWORD)))
            return;
        Prefs.Delete(PASSWORD);
        Prefs.Save();
    }
}
