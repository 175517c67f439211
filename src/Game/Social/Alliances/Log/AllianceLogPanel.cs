/*
 * Builds a list of rows from alliance events and donation requests, and asks the server for news
 * while it is enabled. EachFrame runs one timer for donations and one for the log, and carries out
 * a queued refresh. Rows come in through AddLog and AddDonationRequestLog, and m_Items holds them
 * so that they can be found, sorted or removed later. Neither method clears old rows or sorts new
 * ones, so whoever replaces the list has to call ClearLogs before adding and SortLogs after.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>What happened in the player's alliance, the most recent first. It polls the server while it is shown.</summary>
public sealed class AllianceLogPanel : Behaviour
{
    private const string JOIN_REQUEST = "join_request";
    private const string DONATION_REQUEST = "donation_request";
    private const float DONATION_UPDATE_INTERVAL = 2;
    private const float LOG_UPDATE_INTERVAL = 20;

    private readonly List<AllianceLogItem> m_Items = [];

    [Authored] private AllianceLogItem m_LogItemPrefab = null!;
    [Authored] private AllianceLogJoinRequest m_JoinRequestPrefab = null!;
    [Authored] private AllianceLogDonationRequest m_DonationRequestPrefab = null!;
    [Authored] private ScrollView m_LogScrollRect = null!;
    /// <summary>
    /// Several calls to QueueRefresh between two frames lead to a single Refresh.
    /// </summary>
    private bool m_RefreshNeeded;
    /// <summary>
    /// Lets the donation poll run. OnZeroDonationRequests clears it; a new request, or a status
    /// that is not yet full, sets it again.
    /// </summary>
    private bool m_DonationUpdatesNeeded = true;
    private float m_DonationUpdateTimer;
    private float m_LogUpdateTimer;

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    private IEnumerable<AllianceLogDonationRequest> Requests => m_Items.OfType<AllianceLogDonationRequest>();

    /// <summary>Counts for the badge on the HUD.</summary>
    public static bool AwaitsAction(AllianceLog entry) =>
        entry.logType == DONATION_REQUEST || (IsOpenJoinRequest(entry) && Wallet.GetAllianceRank() >= PlayerWallet.Rank.Officer);

    public void QueueRefresh() => m_RefreshNeeded = true;

    public void OnZeroDonationRequests() => m_DonationUpdatesNeeded = false;

    /// <summary>
    /// Goes by the rows held at the moment, not by the wallet.
    /// </summary>
    public bool DoesPlayerHaveDonationRequest() => Requests.Any(static row => row.GetUserID() == Wallet.GetUserID());

    public void ClearLogs() => m_Items.DestroyRows();

    public void RemoveLog(AllianceLogItem row)
    {
        if (m_Items.Remove(row))
            World.Destroy(row.Object);
    }

    /// <summary>The rows stay until the response replaces them.</summary>
    public void Refresh()
    {
        if (Wallet.GetPlayerAlliance() < 1)
            return;
        ServerInterface.Get()!.GetAllianceInfo(Wallet.GetPlayerAlliance());
        RequestLog();
    }

    /// <summary>
    /// The entry type decides which field holds the name: data1 for joining and leaving, data2 for
    /// a new name or description, data3 for kicks and answered requests. Types are compared
    /// exactly, spaces and capitals included.
    /// </summary>
    public void AddLog(AllianceLog entry)
    {
        switch (entry.logType)
        {
            case "user joined":
                CreateMessageItem(entry.data1, "Text_ALLIANCE_Message_Joined", entry.elapsedTime);
                break;
            case "user left":
                CreateMessageItem(entry.data1, "Text_ALLIANCE_Message_Left", entry.elapsedTime);
                break;
            case "userKicked":
                CreateMessageItem(entry.data3, "Text_ALLIANCE_Message_Kicked", entry.elapsedTime);
                break;
            case "name changed":
                CreateMessageItem(entry.data2, "Text_ALLIANCE_Message_NameChanged", entry.elapsedTime);
                break;
            case "description changed":
                CreateMessageItem(entry.data2, "Text_ALLIANCE_Message_DescriptionChanged", entry.elapsedTime);
                break;
            case "user accepted":
                CreateMessageItem(entry.data3, "Text_ALLIANCE_Message_RequestAccepted", entry.elapsedTime);
                break;
            case "user rejected":
                CreateMessageItem(entry.data3, "Text_ALLIANCE_Message_RequestRejected", entry.elapsedTime);
                break;
            // An answered request fails the guard, falls to the next case and gets no row.
            case JOIN_REQUEST when IsOpenJoinRequest(entry):
                CreateJoinRequestItem(entry);
                break;
            // Known types without a message here; donation requests get their rows from
            // AddDonationRequestLog. Without this case they would be reported as unknown.
            case JOIN_REQUEST or DONATION_REQUEST or "pvpTier changed" or "banner changed" or "visibility changed":
                break;
            default:
                Log.Info("[AllianceLogPanel] unknown log type: " + entry.logType);
                break;
        }
    }

    /// <summary>The lowest tier's duration decides, so that all members see the same requests.</summary>
    public void AddDonationRequestLog(AllianceDonationRequest request)
    {
        // Comes before the age check, so polling resumes even if this request gets no row.
        m_DonationUpdatesNeeded = true;
        // With a cooldown of 8 hours, a request older than 8 * 3600 = 28800 seconds is dropped. If
        // the limits are missing, the comparison with null is false and the row is added.
        if (request.elapsedTime > AllianceDonationLimitsDB.Get(1)?.m_RequestCooldownHrs * ServerTime.SECONDS_PER_HOUR)
            return;
        string name = AllianceManager.Instance!.GetMemberName(request.userid);
        AddItem(m_DonationRequestPrefab, name, "Text_ALLIANCE_Message_DonateRequestSent", request.elapsedTime)
            .Populate(request.userid, request.coreid, request.received, request.maxRequests, request.id);
    }

    public void RefreshRequests()
    {
        foreach (AllianceLogDonationRequest request in Requests)
            request.Refresh();
    }

    public void SortLogs()
    {
        // Moves each row behind the others in order of age, so ages of 300, 20 and 90 end up as
        // 20, 90, 300. m_Items itself keeps its order.
        foreach (AllianceLogItem row in m_Items.OrderBy(static row => row.GetElapsedTime()))
            row.Transform.SetLast();
    }

    public void UpdateDonationRequest(DonationStatus status)
    {
        if (Requests.FirstOrDefault(row => row.GetUserID() == status.userid && row.GetRequestID() == status.id) is not { } request)
            return;
        // Can only switch polling on: 3 of 5 sets the flag, while 5 of 5 leaves it as it was,
        // because another request may still be open.
        m_DonationUpdatesNeeded |= status.received < status.maxRequests;
        request.UpdateDonationRequest(status);
    }

    protected override void WhenEnabled()
    {
        ClearLogs();
        m_LogScrollRect.Position = Vector2.UnitY;
        if (PlayerWallet.Get()?.GetPlayerAlliance() > 0)
            RequestLog();
    }

    protected override void EachFrame()
    {
        if (m_RefreshNeeded)
        {
            // Cleared first, so that a refresh queued while this one runs is not lost.
            m_RefreshNeeded = false;
            Refresh();
        }

        m_DonationUpdateTimer += Time.Step;
        // The timer keeps growing while polling is off or a poll is pending, so the next poll goes
        // out in the first frame that allows it.
        if (m_DonationUpdatesNeeded && m_DonationUpdateTimer > DONATION_UPDATE_INTERVAL && !IsPending(Routes.ALLIANCE_GET_DONATIONS))
        {
            m_DonationUpdateTimer = 0;
            ServerInterface.GetDonationLogs();
        }

        m_LogUpdateTimer += Time.Step;
        if (m_LogUpdateTimer > LOG_UPDATE_INTERVAL && !IsPending(Routes.ALLIANCE_GET_LOG))
            RequestLog();
    }

    /// <summary>On a slow connection, polls would pile up before whatever the player does next.</summary>
    private static bool IsPending(string poll) => GameClientRPC.Instance!.IsPending(poll);

    /// <summary>
    /// Open unless data3 reads as true; null, "false" and text that is no boolean all count as
    /// unanswered.
    /// </summary>
    private static bool IsOpenJoinRequest(AllianceLog entry) =>
        entry.logType == JOIN_REQUEST && !(bool.TryParse(entry.data3, out bool answered) && answered);

    private void RequestLog()
    {
        // Restarts the interval for timed, queued and first requests alike, so a timed poll never
        // follows closely on another request.
        m_LogUpdateTimer = 0;
        ServerInterface.GetAllianceLogs();
    }

    private void CreateMessageItem(string? name, string messageKey, long seconds) => AddItem(m_LogItemPrefab, name, messageKey, seconds);

    private void CreateJoinRequestItem(AllianceLog entry)
    {
        const string MESSAGE = "Text_ALLIANCE_Message_RequestSent";
        PlayerWallet.Rank viewer = Wallet.GetAllianceRank();
        // A soldier can't answer, so they get the plain message instead of the row with buttons.
        if (viewer == PlayerWallet.Rank.Soldier)
            CreateMessageItem(entry.data1, MESSAGE, entry.elapsedTime);
        else
            AddItem(m_JoinRequestPrefab, entry.data1, MESSAGE, entry.elapsedTime).Populate(this, entry.id, entry.data2 ?? "", viewer);
    }

    /// <summary>
    /// T follows from the prefab, so callers get the specific row type back and can call its
    /// Populate. A missing name is looked up as an empty string.
    /// </summary>
    private T AddItem<T>(T prefab, string? name, string messageKey, long seconds)
        where T : AllianceLogItem
    {
        T row = m_LogScrollRect.AddRow(prefab);
        row.SetName(AccountsManager.GetDisplayName(name ?? ""));
        row.SetMessage(LocUtil.Localize(messageKey));
        row.SetTime(seconds);
        m_Items.Add(row);
        return row;
    }
}
