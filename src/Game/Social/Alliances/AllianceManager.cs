using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Keeps the player's alliance membership in step with the server's real-time messages, and carries out leaving.</summary>
public sealed class AllianceManager : Singleton<AllianceManager>
{
    public const string DONATION_TYPE = "alliance-donation";
    public const string KICKED_TYPE = "alliance-kicked";
    public const string RANK_CHANGE_TYPE = "alliance-rank-change";
    public const string USER_JOINED_TYPE = "alliance-user-joined";
    public const string USER_LEFT_TYPE = "alliance-user-left";

    /// <summary>Seconds without a menu before the player learns that they were kicked.</summary>
    private const float KICKED_MESSAGE_DELAY = 1;

    private readonly HashSet<int> m_RequestsThisSession = [];
    private readonly HashSet<string> m_UnknownMembers = [];
    private Action? m_LeaveAllianceCallback;

    /// <summary>The player's card request, and how many of its cards are in the wallet.</summary>
    private (int ID, int Received) m_OwnRequest;

    static AllianceManager() => Host.OnReset(static () =>
    {
        OnLeaveAlliance = null;
        OnMembersReceived = null;
    });

    public delegate void LeaveAllianceDelegate();

    public static event LeaveAllianceDelegate? OnLeaveAlliance;

    /// <summary>Raised when the wallet has a new record of the player's alliance, or a member's rank has changed.</summary>
    public static event Action? OnMembersReceived;

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    /// <summary>The logs don't know yet of gifts and a request that are still on their way to the server.</summary>
    public static void HandleAllianceDonationLogs(AllianceDonationLogs? logs)
    {
        if (logs == null)
            return;
        if (!GameClientRPC.Instance!.IsPending(Routes.ALLIANCE_DONATE))
            CountGifts(logs);
        if (GetOwnRequest(logs) is { } own)
            NoteDonationRequest(own.elapsedTime);
        else if (!GameClientRPC.Instance.IsPending(Routes.ALLIANCE_START_DONATION))
            Wallet.SetPlayerHasDonationRequest(false);
    }

    /// <param name="age">The age of the player's open request, in seconds.</param>
    public static void NoteDonationRequest(long age)
    {
        Wallet.SetPlayerHasDonationRequest(true);
        if (Wallet.DonationLimits is { } limits)
            Wallet.SetDonationRequestTimer(ServerTime.UtcNowTimestamp + (limits.m_RequestCooldownHrs * ServerTime.SECONDS_PER_HOUR) - age);
    }

    /// <summary>Also books the cards whose messages were missed. Those of a request that is new to this login came with the login.</summary>
    public void HandleAllianceLogResponse(AllianceDonationLogs? logs)
    {
        HandleAllianceDonationLogs(logs);
        if (logs != null)
            ReceiveCards(logs, ifUnknown: 0);
    }

    /// <summary>Ignores a response that was still on its way when the player left.</summary>
    public static void HandleAllianceInfo(AllianceInfoResponse response)
    {
        if (response.allianceInfo is not { } info || info.id != Wallet.GetPlayerAlliance())
            return;
        Wallet.SetAllianceInfo(info);
        Wallet.SetAllianceMembers(response.memberInfo);
        if (Wallet.GetAllianceMember(Wallet.GetUserID()) == null)
            OnKickedFromAlliance(ServerTime.UtcNow);
        else
            NoteMembersChanged();
    }

    public static void NoteMembersChanged() => OnMembersReceived?.Invoke();

    public static void ClearAllianceInfo()
    {
        Wallet.ClearAllianceInfo();
        Wallet.SetPlayerAlliance(0);
        Wallet.SetAllianceJoinTime(ServerTime.UtcNowTimestamp);
    }

    public static void HandleLeaveAlliance()
    {
        PlayerPreferences.SetFlagBool(PlayerPreferences.HAS_JOINED_ALLIANCE, false);
        PubNubManager.Instance.HandleLeaveAlliance();
        AllianceChatManager.Instance.CleanUp();
    }

    public void OnLogin()
    {
        m_UnknownMembers.Clear();
        m_OwnRequest = default;
        AllianceChatManager.Instance.Initialize();
    }

    public void LeaveAlliance(Action? callback)
    {
        m_LeaveAllianceCallback = callback;
        ServerInterface.Get()!.LeaveAlliance(OnLeftAllianceHandler);
        Wallet.ClearAllianceData();
    }

    public bool HasRequestedJoinThisSession(int allianceID) => m_RequestsThisSession.Contains(allianceID);

    public void SendJoinRequest(int allianceID)
    {
        if (m_RequestsThisSession.Add(allianceID))
            ServerInterface.JoinPrivateAlliance(allianceID);
    }

    /// <summary>A line may arrive before the list that names its sender, so an unknown id fetches the list once.</summary>
    /// <param name="userID">The sender's id.</param>
    /// <param name="lastName">The name of a former member, if it is known.</param>
    public string GetMemberName(string userID, string lastName = "")
    {
        if (Wallet.GetAllianceMember(userID) is { } member)
            return member.username;
        if (m_UnknownMembers.Add(userID) && Wallet.GetAllianceInfo() is { } alliance)
            ServerInterface.Get()!.GetAllianceInfo(alliance.id);
        return lastName.Length > 0 ? lastName
            : GameClientRPC.Instance!.IsPending(Routes.ALLIANCE_GET_ALLIANCE_INFO) ? "…"
            : AccountsManager.GetDisplayName(PlayerNameRules.UNNAMED);
    }

    protected override void WhenCreated()
    {
        PubNubManager hub = PubNubManager.Instance;
        hub.RegisterHandler<AllianceDonationLogs>(DONATION_TYPE, OnReceivedDonationFromSocket);
        hub.RegisterHandler(KICKED_TYPE, OnKickedFromAlliance);
        hub.RegisterHandler<int>(RANK_CHANGE_TYPE, OnAllianceRankChanged);
        hub.RegisterHandler<string>(USER_JOINED_TYPE, OnAllianceUserJoined);
        hub.RegisterHandler<string>(USER_LEFT_TYPE, OnAllianceUserLeft);
        PubNubManager.OnReconnected += FetchMembersAndLog;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        PubNubManager.OnReconnected -= FetchMembersAndLog;
        foreach (string type in new[] { DONATION_TYPE, KICKED_TYPE, RANK_CHANGE_TYPE, USER_JOINED_TYPE, USER_LEFT_TYPE })
            PubNubManager.Instance.DeregisterHandler(type);
    }

    private static void CountGifts(AllianceDonationLogs logs)
    {
        Wallet.SetDonationTotal(logs.my24hrDonations);
        foreach (AllianceDonationAmount given in logs.amounts ?? [])
            Wallet.SetDonationsForRequest(given.id, given.amount);
    }

    private static AllianceDonationRequest? GetOwnRequest(AllianceDonationLogs logs) =>
        logs.donations?.LastOrDefault(static request => request?.userid == Wallet.GetUserID());

    private static void OnKickedFromAlliance(DateTime time)
    {
        // The member list may have told already.
        if (Wallet.GetPlayerAlliance() == 0)
            return;
        ClearAllianceInfo();
        ForfeitTokens();
        HandleLeaveAlliance();
        AllianceUIManager.Get()?.HandleLeaveAlliance();
        StoreScreen.LeaveAllianceStore();
        TaskManager.Instance.StartTask(WaitForGameStateAndEmptyMenuQueue(), OnReadyToShowKickedMessage);
    }

    private static void ForfeitTokens() => CurrencyManager.Instance.ApplyServerChange(
        CurrencyType.Alliance, -CurrencyManager.Instance.GetAmountOf(CurrencyType.Alliance), CurrencySource.leave_alliance);

    private static IEnumerator WaitForGameStateAndEmptyMenuQueue()
    {
        for (float calm = 0; calm < KICKED_MESSAGE_DELAY;)
        {
            yield return null;
            bool isAtHome = Modes.Current is GameMode.Base or GameMode.WorldMap && !Modes.IsChanging;
            calm = isAtHome && !UI.Util.IsAnyMenuOpenOrQueued() ? calm + Time.Step : 0;
        }
    }

    private static void OnReadyToShowKickedMessage() => ConfirmationScreen.Instance?.Open(new ConfirmationInfo
    {
        LocalizedTitleText = LocUtil.Localize("Text_COMMON_Alliance"),
        LocalizedDescriptionText = LocUtil.Localize("Text_Alliance_KickedMessage"),
        LocalizedConfirmButtonText = LocUtil.Localize("Text_Common_Okay"),
        ShowCancelButton = false,
        ShowCloseButtons = false,
    });

    private static void OnAllianceRankChanged(int rank, DateTime time) =>
        Wallet.PromoteAllianceMember(Wallet.GetUserID(), (PlayerWallet.Rank)rank, sendServerMessage: false);

    private static void OnAllianceUserJoined(string userID, DateTime time) => FetchMembersAndLog();

    private static void OnAllianceUserLeft(string userID, DateTime time) => Wallet.RemoveAllianceMember(userID, sendServerMessage: false);

    private static void FetchMembersAndLog()
    {
        if (Wallet.GetPlayerAlliance() == 0)
            return;
        ServerInterface.Get()!.GetAllianceInfo(Wallet.GetPlayerAlliance());
        ServerInterface.GetAllianceLogs();
    }

    private void OnReceivedDonationFromSocket(AllianceDonationLogs logs, DateTime time)
    {
        HandleAllianceDonationLogs(logs);
        ReceiveCards(logs, ifUnknown: 1);
    }

    /// <summary>Goes by the request's count, so that a card reported by both a message and the log is booked once.</summary>
    private void ReceiveCards(AllianceDonationLogs logs, int ifUnknown)
    {
        if (GetOwnRequest(logs) is not { } request)
            return;
        int count = request.id == m_OwnRequest.ID ? request.received - m_OwnRequest.Received : ifUnknown;
        if (count >= 0)
            m_OwnRequest = (request.id, request.received);
        if (count <= 0)
            return;
        PlayerWallet.AddCardToWallet(request.coreid, count, "donation");
        string? card = CardDB.Get(CardNames.NameLevelToID(request.coreid, 1))?.GetTextName();
        ToastScreen.QueueToast(new ToastData
        {
            title = LocUtil.Localize("Text_Toast_AllianceDonationReceived_Title"),
            desc = LocUtil.Localize("Text_Toast_AllianceDonationReceived_Description", card),
        });
    }

    /// <summary>The tokens only go now, because the response to an earlier gift still brings their old total.</summary>
    private void OnLeftAllianceHandler()
    {
        ClearAllianceInfo();
        ForfeitTokens();
        m_LeaveAllianceCallback?.Invoke();
        m_LeaveAllianceCallback = null;
        HandleLeaveAlliance();
        OnLeaveAlliance?.Invoke();
    }
}
