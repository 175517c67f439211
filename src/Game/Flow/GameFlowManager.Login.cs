/*
 * Requests a login, checks the reply and waits until a valid one is stored in m_LoginResponse.
 * LoginFlowUpdate then either returns to the Hotfix mode, when the server knows of a finished
 * opening battle that this device doesn't, or builds the player's state and chooses a mode. LogIn
 * does the same without choosing a mode. The wallet is filled before the managers' login calls,
 * and OnLoggedIn is raised after them, so subscribers find the state in place.
 */
using System.Collections;
using System.Text.Json;

namespace Ironvale.Game;

/// <summary>Logs in the device's account, builds the player's state from the response, and chooses the first mode.</summary>
public sealed partial class GameFlowManager
{
    /// <summary>
    /// Looked up among the keys of the user in the reply; the same number as TutorialKey.BigBattle.
    /// </summary>
    private const int BIG_BATTLE_KEY = 100;

    /// <summary>
    /// Doubles as the signal that login is done: RequestLogin sets it to null and waits until
    /// OnLogin has stored an accepted reply.
    /// </summary>
    private Dictionary<string, JsonElement>? m_LoginResponse;

    /// <summary>Raised when the player's state is ready, so that features can fetch their data.</summary>
    public static event Action? OnLoggedIn;

    public IEnumerator LoginFlowUpdate()
    {
        Log.Info("[GameFlowManager] Made it into the login flow");
        yield return RequestLogin();

        Dictionary<string, JsonElement> reply = m_LoginResponse!;
        // Happens when an account with progress is used on a device without the flag. Setting the
        // flag makes the next pass take the download branch, and it also makes this condition
        // false then, so the detour can't repeat. The player's state is not built in this pass.
        if (!AccountsManager.GetBraskPlayerCompletedBigBattle() && OwnsBigBattle(reply))
        {
            RememberAccount(reply);
            AccountsManager.SetBraskPlayerCompletedBigBattle(true);
            SetGameModeInternal(GameMode.Hotfix);
            yield break;
        }

        InitializeUserFromResponse(reply);
        ChooseFirstMode();
    }

    /// <summary>Loads the player's state without changing the mode.</summary>
    internal IEnumerator LogIn()
    {
        yield return RequestLogin();
        InitializeUserFromResponse(m_LoginResponse!);
    }

    private IEnumerator RequestLogin()
    {
        m_LoginResponse = null;
        ServerTime.Reset();

        // The server ends the old session's socket, which would fail whatever is still pending on it.
        PubNubManager.Instance.CleanUp();
        GameClientRPC.Instance?.Request(CreateLoginRequest());
        yield return LongWait.For(() => m_LoginResponse != null, static () => "the answer to the login");
    }

    /// <summary>
    /// A missing user, a missing key list and a missing key all count as not finished, because the
    /// null result compares unequal to true.
    /// </summary>
    private static bool OwnsBigBattle(Dictionary<string, JsonElement> reply) =>
        PartOf<PlayerUpdate>(reply, nameof(UserLoginResponse.user))?.keys?.ContainsKey(BIG_BATTLE_KEY) == true;

    /// <summary>Stores the credentials; otherwise a new player would get another account at the next login.</summary>
    private static void RememberAccount(Dictionary<string, JsonElement> reply)
    {
        if (PartOf<PlayerUpdate>(reply, nameof(UserLoginResponse.user)) is not { } player)
            return;
        // The ID can't be null here, since OnLogin refuses a reply whose user has none.
        AccountsManager.SetBraskPlayerID(player.userid!);
        AccountsManager.SetBraskPlayerPassword(player.password ?? "");
    }

    /// <summary>
    /// There is no session key yet. The body contains the password and must never be logged. If the password is lost, the server decides
    /// what happens to the account.
    /// </summary>
    private RPCRequestDict CreateLoginRequest()
    {
        string id = AccountsManager.GetBraskPlayerID();
        // No stored ID means a new player: the server is asked to create the account and log it in
        // with one request, which needs no body.
        if (id.Length == 0)
            return new RPCRequestDict(Routes.USER_CREATE_AND_LOGIN, "", OnLogin) { UseDefaultEncryption = true };

        string body = ServerInterface.BuildJson(new UserLoginRequest { userid = id, password = AccountsManager.GetBraskPlayerPassword() });
        RPCRequestDict? login = null;
        // The callback needs the request it belongs to, hence the variable declared beforehand; it
        // is assigned by the time an error can arrive. Errors are ignored just when the client
        // error was followed by another attempt. Other errors leave the normal handling in place.
        return login = new RPCRequestDict(
            Routes.USER_LOGIN, body, OnLogin, error => login!.IgnoreErrors = error == GameClientRPC.ErrorType.Client && TryLinkedPassword())
        {
            UseDefaultEncryption = true,
        };
    }

    /// <summary>The server only keeps the passwords of the devices that played last. After a refusal, the one of the linked account may do.</summary>
    private bool TryLinkedPassword()
    {
        if (AccountsManager.Instance?.TakeLinkedPassword() != true)
            return false;
        Log.Info("[GameFlowManager] Login: Refused, trying the password of the linked account");
        // Builds a new request so that the stored password is read again. Its reply also arrives
        // in OnLogin, so the wait in RequestLogin covers this attempt too.
        GameClientRPC.Instance?.Request(CreateLoginRequest());
        return true;
    }

    /// <summary>A response without session, key or player is a failed login.</summary>
    private bool OnLogin(Dictionary<string, JsonElement> reply)
    {
        // The session and key are handed on only after the user has been checked as well. A reply
        // that fails at any step returns false and leaves m_LoginResponse null, so the login
        // doesn't count as answered.
        if (TextOf(reply, nameof(UserLoginResponse.sessionID), "session ID") is not { } session
            || TextOf(reply, nameof(UserLoginResponse.new_encryption_key), "encryption key") is not { } key)
            return false;
        if (!reply.TryGetValue(nameof(UserLoginResponse.user), out JsonElement user) || user.ValueKind != JsonValueKind.Object)
        {
            Log.Error("[GameFlowManager] Login: Failed, response does not contain a user");
            return false;
        }

        // Reads the user once as a test, so that the wallet isn't given a player without an ID
        // later.
        if (Str.IsEmpty(ServerInterface.SafeDeserialize<PlayerUpdate>(user.GetRawText())?.userid))
        {
            Log.Error("[GameFlowManager] Login: Failed, the user can't be read");
            return false;
        }

        GameClientRPC.Instance?.OnLogin(session, key);
        m_LoginResponse = reply;
        return true;
    }

    /// <summary>
    /// Returns null for a missing member and for one that isn't a string, and logs which of the two
    /// it was.
    /// </summary>
    private static string? TextOf(Dictionary<string, JsonElement> reply, string member, string name)
    {
        if (!reply.TryGetValue(member, out JsonElement value))
            Log.Error($"[GameFlowManager] Login: Failed, response does not contain {name}");
        else if (value.ValueKind != JsonValueKind.String)
            Log.Error($"[GameFlowManager] Login: Failed, {name} is null");
        else
            return value.GetString();
        return null;
    }

    private static void InitializeUserFromResponse(Dictionary<string, JsonElement> reply)
    {
        // Must be read at the start, before the new account's ID is stored; the install report
        // near the end depends on it.
        bool isFirstLogin = AccountsManager.GetBraskPlayerID().Length == 0;
        BraskAnalyticsManager.Instance?.Initialize();
        // Without a time in the reply, the clock stays as RequestLogin reset it.
        if (reply.TryGetValue(nameof(UserLoginResponse.serverTime), out JsonElement time) && time.TryGetInt64(out long seconds))
            ServerTime.UpdateTimeFromServer(seconds);
        // A repeated login refills the existing wallet, so references to it stay valid.
        PlayerWallet wallet = PlayerWallet.Get() ?? CreateWallet();
        // The direct lookup can't fail, because OnLogin accepts no reply without a user object.
        wallet.InitWithJson(reply[nameof(UserLoginResponse.user)].GetRawText());
        ServerInterface.Get()?.ClearPendingSpeedUp();
        BattleCargoManager.Instance?.OnLogin();
        TutorialGiftManager.Instance.OnLogin();
        LoginRewardManager.Instance.Initialize(
            reply.TryGetValue(nameof(UserLoginResponse.login_rewards), out JsonElement calendars) ? calendars.GetRawText() : "");
        if (PartOf<int[]>(reply, nameof(UserLoginResponse.pvpDestroyedBuildings)) is { Length: > 0 } destroyed)
            wallet.MarkBuildingsForDamage(destroyed);
        // Comes before ConnectMessages, which passes the wallet's alliance to the message service.
        TakeAlliance(wallet, PartOf<AllianceInfoResponse>(reply, nameof(UserLoginResponse.alliance)));
        ConnectMessages(wallet, PartOf<PubNubInfo>(reply, nameof(UserLoginResponse.pubnub_info)));
        MailManager.Instance.Initialize();
        NewsManager.Instance.Initialize();
        BraskNotificationScheduler.Instance.Initialize();
        StoreScheduleManager.Instance?.OnLogin();
        EventManager.Instance?.OnLogin();
        EventProgressionManager.Instance?.OnLogin();
        EventProgressionHandler.Instance?.OnLogin();
        EventLeaderboardManager.Instance?.OnLogin();
        RegionManager.Instance?.OnLogin();
        AdManager.Instance?.Init(AdManager.APP_ID, "", "", AdManager.REWARDED_UNIT_ID);
        AdUnitManager.Instance?.Initialize();
        EventSurvivalManager.Instance?.OnLogin();
        BuyoutGachaManager.Instance?.OnLogin();
        OnLoggedIn?.Invoke();
        if (isFirstLogin)
            BraskAnalyticsManager.Instance?.InstallEventAnalytics();
        // Relies on TakeAlliance having run; before that, the wallet could lack an alliance that
        // the reply contains.
        NoticeLostAlliance(wallet);
        AdjustManager.Instance.CheckForAnalyticsAfterLogin();
        AccountsManager.Instance?.OnLoggedIn();
    }

    private static PlayerWallet CreateWallet()
    {
        SceneObject home = World.Create("PlayerWallet");
        home.KeepAcrossScenes();
        return home.Add<PlayerWallet>();
    }

    /// <summary>
    /// Gives null for a part the server left out, so callers treat it as optional.
    /// </summary>
    private static T? PartOf<T>(Dictionary<string, JsonElement> reply, string member)
        where T : class =>
        reply.TryGetValue(member, out JsonElement part) ? ServerInterface.SafeDeserialize<T>(part.GetRawText()) : null;

    private static void TakeAlliance(PlayerWallet wallet, AllianceInfoResponse? alliance)
    {
        // Leaves the joined flag alone, so that NoticeLostAlliance can still see that there used
        // to be an alliance.
        if (alliance?.allianceInfo == null)
            return;
        wallet.SetPlayerAlliance(alliance.allianceInfo.id);
        wallet.SetAllianceInfo(alliance.allianceInfo);
        wallet.SetAllianceMembers(alliance.memberInfo);

        // The player may have been accepted while offline, or have joined on another device.
        PlayerPreferences.SetFlagBool(PlayerPreferences.HAS_JOINED_ALLIANCE, true);
    }

    private static void ConnectMessages(PlayerWallet wallet, PubNubInfo? keys)
    {
        // Without keys there is no message connection, and the alliance manager isn't told about
        // the login either.
        if (keys == null)
            return;
        PubNubManager.Instance.OnLogin(
            keys.auth_key,
            keys.pub_key,
            keys.sub_key,
            keys.channel_prefix,
            wallet.GetUserID(),
            wallet.GetPlayerAlliance());
        AllianceManager.Instance?.OnLogin();
    }

    /// <summary>Handles a player who was removed from their alliance while offline.</summary>
    private static void NoticeLostAlliance(PlayerWallet wallet)
    {
        // The flag remembers an earlier alliance on this device. Flag set and no alliance in the
        // wallet means the player lost it; the departure is reported and the flag cleared, so the
        // next login doesn't report it again.
        if (!PlayerPreferences.HasJoinedAlliance || wallet.GetAllianceInfo() != null)
            return;
        BraskAnalyticsManager analytics = BraskAnalyticsManager.Instance!;
        analytics.AllianceLeftAnalytics(analytics.CreateAllianceLeftData(wasKicked: true));
        PlayerPreferences.SetFlagBool(PlayerPreferences.HAS_JOINED_ALLIANCE, false);
    }

    /// <summary>
    /// The order gives the priority: a declined download first, then the tutorial, then the
    /// developer options, and the base when none of them applies. If the opening battle can't be
    /// set up, the choice goes on with the tutorial.
    /// </summary>
    private void ChooseFirstMode()
    {
        Log.Info("[GameFlowManager] Login: Successful choosing next game state");
        TutorialManager tutorial = TutorialManager.Get() ?? TutorialManager.Create();
        if (m_DLWarningShown && !m_DLWarningAccepted && TrySetUpBigBattle())
        {
            Log.Info("[GameFlowManager] Login: Player declined download so is stuck in big battle");
            SetGameModeInternal(GameMode.BattleLite);
        }
        else if (tutorial.Initialize())
        {
            Log.Info("[GameFlowManager] Login: Tutorial requested a game state change");
        }
        else if (!TryCheatMode())
        {
            Log.Info("[GameFlowManager] Login: No special game state requested, choosing player base");
            SetGameMode(GameMode.Base);
        }
    }

    private static bool TrySetUpBigBattle()
    {
        var key = (TutorialKey)GlobalTunableDB.Instance.BigBattleTutorialKey;
        // The pattern fails both when no chunk has the key and when the chunk found is of another
        // type; either way nothing has been changed yet.
        if (TutorialManager.LoadChunks().Find(chunk => chunk.Key == key) is not TutorialChunkGameState battle)
            return false;
        // The tutorial manager exists here, because ChooseFirstMode creates it before calling this
        // method.
        TutorialManager.Get()!.Repeat(battle);
        BattleInitData.Get().SetupTutorialBattle(battle.BattleSetup);
        return true;
    }

    /// <summary>Developers can begin every run in a battle or a replay.</summary>
    private static bool TryCheatMode()
    {
        // Runs before the options are checked, so a forced faction also applies when the player
        // ends up in the base.
        ForceFaction();
        if (BraskDebugOptions.CheatLoadBattle.IsSet())
        {
            Log.Info("[GameFlowManager] Login: Cheat requested a game state change");
            BattleInitData.Get().CheatSetupBattle(BraskDebugOptions.CheatLoadBattle.GetArg());
            SetGameMode(GameMode.Battle);
            return true;
        }

        if (!BraskDebugOptions.CheatTestReplay.IsSet())
            return false;
        Log.Info("[GameFlowManager] Login: Cheat requested a replay");
        // If the replay can't be loaded, the false result lets the caller fall back to the base.
        return ReplayManager.LoadTestReplay();
    }

    /// <summary>A developer option forces the starting faction.</summary>
    private static void ForceFaction()
    {
        // With both options set, Skarn wins, because it is applied last.
        if (BraskDebugOptions.CheatForceBrask.IsSet())
            PlayerWallet.Get()?.SetPlayerFaction(Faction.Brask);
        if (BraskDebugOptions.CheatForceSkarn.IsSet())
            PlayerWallet.Get()?.SetPlayerFaction(Faction.Skarn);
    }
}
