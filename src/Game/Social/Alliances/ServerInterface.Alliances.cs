/*
 * Sends the alliance requests and applies their replies to the wallet, the chat and the alliance
 * screen. What a reply handler needs from the time of sending, such as analytics data or
 * callbacks, travels with the request in a small record or as the kept value. Founding and joining
 * meet in EnterAlliance, which must fill the wallet before the screen is told, because the screen
 * reads the alliance from there. The screen may be gone when a reply comes, so it is looked up
 * anew and skipped if missing.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>Alliance requests: creating, searching, joining, managing and donating cards.</summary>
public sealed partial class ServerInterface
{
    /// <summary>
    /// Reserves the founding cost while the request is on its way. OnCreateAlliance books it as
    /// spent only if the reply holds an alliance, and otherwise calls onRefused.
    /// </summary>
    public void CreateAlliance(AllianceInfo alliance, Action? onRefused = null)
    {
        AnalyticsPayload? analytics = BraskAnalyticsManager.Instance?.CreateAllianceCreatedData(
            AllianceTexts.ToFaction(alliance.faction), alliance.name, alliance.visible, alliance.language, alliance.banner);
        SendPaid<CreateAllianceData, AllianceCreateResponse>(
            Routes.ALLIANCE_CREATE,
            BuildJson(new CreateAllianceRequest
            {
                name = alliance.name,
                description = alliance.description,
                visibility = alliance.visible,
                language = alliance.language,
                faction = alliance.faction,
                pvpTier = alliance.pvpTier,
                banner = alliance.banner,
            }),
            new CreateAllianceData(analytics, onRefused),
            OnCreateAlliance,
            CurrencyManager.Instance.Reserve(CurrencyType.HardCurrency, DBManager.Tables.GetAllianceCreateCost()));
    }

    /// <param name="newName">Empty to keep the name.</param>
    public static void AllianceUpdate(AllianceInfo alliance, string newName) => SendPaid<UpdateAllianceData, AllianceUpdateResponse>(
        Routes.ALLIANCE_UPDATE_INFO,
        BuildJson(new AllianceUpdateRequest
        {
            newname = newName,
            description = alliance.description,
            visibility = alliance.visible,
            language = alliance.language,
            faction = alliance.faction,
            pvpTier = alliance.pvpTier,
            banner = alliance.banner,
        }),
        new UpdateAllianceData(PlayerWallet.Get()!.GetAllianceFaction(), newName),
        OnAllianceUpdate,
        CurrencyManager.Instance.Reserve(CurrencyType.HardCurrency, newName.Length > 0 ? DBManager.Tables.GetAllianceRenameCost() : 0));

    /// <summary>
    /// Only the screen's share of the reply waits for loading; the donations go to AllianceManager
    /// either way.
    /// </summary>
    public static void GetAllianceLogs() => SendLatest<AllianceLogResponse>(Routes.ALLIANCE_GET_LOG, null, static reply =>
    {
        // The response to a request from the previous mode may arrive before this mode has its card portraits.
        if (LoadingManager.Get().IsPostLoad)
            AllianceUIManager.Get()?.OnGetAllianceLogs(reply);
        AllianceManager.Instance?.HandleAllianceLogResponse(reply.donations);
        return true;
    });

    /// <summary>
    /// Fetches only how far the donation requests have come, and updates the entries in the log
    /// instead of rebuilding it as GetAllianceLogs does.
    /// </summary>
    public static void GetDonationLogs() => Send<DonationLogResponse>(Routes.ALLIANCE_GET_DONATIONS, null, OnGetDonationLogs);

    public void LeaveAlliance(Action? callback)
    {
        // Read before sending. EnterAlliance sets the flag, so a player who leaves while it is
        // still set is not counted as kicked.
        bool wasKicked = !PlayerPreferences.HasFlagBool(PlayerPreferences.HAS_JOINED_ALLIANCE);
        var kept = new LeaveAllianceData(BraskAnalyticsManager.Instance?.CreateAllianceLeftData(wasKicked), callback);
        Send<LeaveAllianceData, BaseServerResponse>(Routes.ALLIANCE_LEAVE_ALLIANCE, null, kept, static (data, _) =>
        {
            BraskAnalyticsManager.Instance?.AllianceLeftAnalytics(data.AnalyticsData);
            data.Callback?.Invoke();
            return true;
        });
    }

    /// <summary>
    /// The answer runs one of the two callbacks: the first with the id of the joined alliance, or
    /// onRefused when the reply holds no alliance.
    /// </summary>
    public void JoinAlliance(int allianceID, Action<int>? callback, Action? onRefused = null) => Send<JoinAllianceData, AllianceJoinResponse>(
        Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE,
        BuildJson(new JoinAllianceRequest { allianceid = allianceID }),
        new JoinAllianceData(callback, onRefused),
        OnJoinAlliance);

    /// <summary>Only applies to join; the alliance decides later.</summary>
    public static void JoinPrivateAlliance(int allianceID) => Send<BaseServerResponse>(
        Routes.ALLIANCE_JOIN_REQUEST, BuildJson(new JoinPrivateAllianceRequest { allianceid = allianceID }), static _ =>
        {
            BraskAnalyticsManager.Instance?.AllianceJoinedAnalytics();
            return true;
        });

    public static void ReplyToJoinRequest(long logID, string userID, bool accept) => Send<ReplyToJoinRequestResponse>(
        Routes.ALLIANCE_REPLY_TO_REQUEST, BuildJson(new ReplyToJoinRequest { userid = userID, accept = accept, logID = logID }), OnReplyToJoinRequest);

    /// <summary>
    /// The reply is passed on as it came, so the resolver must cope with a missing allianceInfo and
    /// with replies that come after its panel has moved on. Own alliance data takes the other
    /// overload-like path through GetAllianceInfo, which also updates the stored record.
    /// </summary>
    public static void GetPlayerAllianceInfo(int allianceID, Func<AllianceInfoResponse, bool> resolveRequest) =>
        Send(Routes.ALLIANCE_GET_ALLIANCE_INFO, BuildJson(new GetAllianceInfoRequest { allianceid = allianceID }), resolveRequest);

    /// <summary>Fetches the record of the player's own alliance again. The present one is shown until then.</summary>
    public void GetAllianceInfo(int allianceID) => SendLatest<AllianceInfoResponse>(
        Routes.ALLIANCE_GET_ALLIANCE_INFO, BuildJson(new GetAllianceInfoRequest { allianceid = allianceID }), static reply =>
        {
            AllianceManager.HandleAllianceInfo(reply);
            AllianceChatManager.Instance.GetOlderMessages();
            return true;
        });

    /// <summary>
    /// Adds its finds to the rows already in the join panel, while a search through
    /// AdvancedSearchAlliance replaces them there.
    /// </summary>
    public void SearchAlliance(int pvpTier, int language) => Send<AllianceSearchResponse>(
        Routes.ALLIANCE_SEARCH, BuildJson(new SearchAllianceRequest { pvpTier = pvpTier, language = language }), static reply =>
        {
            foreach (AllianceSearchInfo found in reply.list ?? [])
                AllianceUIManager.Get()?.AddAllianceForJoin(found.ToRecord());
            return true;
        });

    /// <summary>
    /// The callback travels as the kept value, which lets the handler be static. It may receive
    /// null for the list, which OnSearchComplete treats as no results.
    /// </summary>
    public static void AdvancedSearchAlliance(
        string name, int id, int language, int minRank, int minMembers, int maxMembers, Action<AllianceSearchInfo2[]?>? callback) =>
        Send<Action<AllianceSearchInfo2[]?>?, AllianceSearchResponse2>(
            Routes.ALLIANCE_ADVANCED_SEARCH,
            BuildJson(new AdvancedSearchAllianceRequest
            {
                name = name,
                id = id,
                language = language,
                minRank = minRank,
                minMembers = minMembers,
                maxMembers = maxMembers,
            }),
            callback,
            static (kept, reply) =>
            {
                kept?.Invoke(reply.list);
                return true;
            });

    public void KickPlayer(string userID) => Send(Routes.ALLIANCE_KICK_USER, BuildJson(new KickPlayerRequest { userid = userID }));

    public void AdjustRank(string userID, int rank) => Send(Routes.ALLIANCE_ADJUST_RANK, BuildJson(new AdjustRankRequest { userid = userID, newRank = rank }));

    public static void StartDonationRequest(int unitID)
    {
        // An unknown unit sends nothing, since the request needs the card's name.
        if (CardDB.Get(unitID) is not { } card)
            return;
        Send<AnalyticsPayload?, BaseServerResponse>(
            Routes.ALLIANCE_START_DONATION,
            BuildJson(new StartDonationRequest { coreid = card.m_Name }),
            BraskAnalyticsManager.Instance?.CreateDonationRequestData(card),
            static (analytics, _) =>
            {
                // Noted when the reply arrives and not on sending, so the age of 0 counts from the
                // answer.
                AllianceManager.NoteDonationRequest(age: 0);
                BraskAnalyticsManager.Instance?.AllianceDonationRequestAnalytics(analytics);
                return true;
            });
    }

    /// <summary>
    /// The gift is settled by the reply: undone if the request was already full, confirmed
    /// otherwise. Until then OnGetAllianceLogs ignores new logs, because it checks whether this
    /// route is pending.
    /// </summary>
    public static void Donate(CardDonation donation) => Send<CardDonation, AllianceDonationResponse>(
        Routes.ALLIANCE_DONATE, BuildJson(new DonateRequest { donationid = donation.RequestID }), donation, static (given, reply) =>
        {
            if (reply.full)
            {
                // Other members filled the request first. The entry takes the server's count, the
                // gift is taken back, and neither event progress nor analytics count it.
                PlayerWallet.Get()?.SetDonationsForRequest(reply.donationid, reply.received);
                given.Undo();
                ConfirmBooking(reply.cur);
                return true;
            }

            given.Confirm();
            ConfirmBooking(reply.cur);
            EventProgressionHandler.HandleCardDonation();
            BraskAnalyticsManager.Instance?.AllianceDonationGivenAnalytics(given);
            return true;
        });

    private static bool OnCreateAlliance(CreateAllianceData kept, AllianceCreateResponse reply)
    {
        if (reply.info is { } founded)
        {
            // Must come before the calls to the screen: HandleJoinAlliance opens the main tab,
            // which reads the alliance record from the wallet and throws without one.
            EnterAlliance(founded);
            AllianceUIManager.Get()?.Refresh();
            BraskAnalyticsManager.Instance?.AllianceCreatedAnalytics(kept.AnalyticsData);
            AllianceUIManager.Get()?.HandleJoinAlliance(founded.id);
            // Changes are signed, so a cost of 500 is booked as -500. The amount comes from the
            // tables, the same source as the reservation, and not from the reply.
            CurrencyManager.Instance.ApplyServerChange(CurrencyType.HardCurrency, -DBManager.Tables.GetAllianceCreateCost(), CurrencySource.create_alliance);
        }
        else
        {
            kept.OnRefused?.Invoke();
        }

        // Applied to a refusal as well, since the reply can carry achievables either way.
        return UpdateAchievables(reply.achievables);
    }

    private static void EnterAlliance(AllianceInfo alliance)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        // Clearing has to come first, or it would wipe the values set below.
        wallet.ClearAllianceData();
        wallet.SetPlayerAlliance(alliance.id);
        wallet.SetAllianceInfo(alliance);
        // Starts the wait for donation requests: with a cooldown of 24 hours, a request becomes
        // possible 86400 seconds from now.
        wallet.SetAllianceJoinTime(ServerTime.UtcNowTimestamp);
        PlayerPreferences.SetFlagBool(PlayerPreferences.HAS_JOINED_ALLIANCE, true);
        // Messaging and chat start only after the wallet holds the new alliance.
        PubNubManager.Instance.HandleJoinAlliance(alliance.id);
        AllianceChatManager.Instance.Initialize();
    }

    private static bool OnAllianceUpdate(UpdateAllianceData asked, AllianceUpdateResponse reply)
    {
        // The server decides what was charged. A cost of 0, as for an update that was free, books
        // nothing.
        if (reply.cost > 0)
            CurrencyManager.Instance.ApplyServerChange(CurrencyType.HardCurrency, -reply.cost, CurrencySource.alliance_update);
        // The player may have been removed since.
        if (reply.allianceInfo is { } alliance && alliance.id == PlayerWallet.Get()?.GetPlayerAlliance())
            PlayerWallet.Get()!.SetAllianceInfo(alliance);
        AllianceUIManager.Get()?.Refresh();
        // Compares the faction from the time of sending with the wallet's, so it has to follow
        // SetAllianceInfo above. A faction of None before the update is not counted as a change.
        if (asked.FactionBefore != Faction.None && PlayerWallet.Get()?.GetAllianceFaction() != asked.FactionBefore)
            BraskAnalyticsManager.Instance?.AllianceFactionChangedAnalytics();
        // An empty name asked for no change and gives no notice. If a name was asked for, a reply
        // without a record counts as refused too.
        if (asked.NewName.Length > 0 && reply.allianceInfo?.name != asked.NewName)
            UI.NotificationPanel.Notify(LocUtil.Localize("Text_Alliance_NameRefused"));
        return true;
    }

    private static bool OnGetDonationLogs(DonationLogResponse reply)
    {
        // Only a list that is present and empty means that there are no requests. A missing list
        // changes nothing on the screen.
        if (reply.donations is { Length: 0 })
            AllianceUIManager.Get()?.OnZeroDonationLogs();
        foreach (DonationStatus donation in reply.donations ?? [])
            AllianceUIManager.Get()?.UpdateDonationRequest(donation);
        return true;
    }

    private static bool OnJoinAlliance(JoinAllianceData kept, AllianceJoinResponse reply)
    {
        if (reply.info is { } joined)
        {
            // Fills the wallet before the callback, which leads to HandleJoinAlliance and from
            // there to the main tab.
            EnterAlliance(joined);
            AllianceUIManager.Get()?.Refresh();
            BraskAnalyticsManager.Instance?.AllianceJoinedAnalytics();
            kept.Callback?.Invoke(joined.id);
        }
        else
        {
            kept.OnRefused?.Invoke();
        }

        return UpdateAchievables(reply.achievables);
    }

    private static bool OnReplyToJoinRequest(ReplyToJoinRequestResponse reply)
    {
        // Membership elsewhere is reported ahead of a full alliance if both apply. The flag for a
        // full alliance may be null, which counts as not full, hence the comparison with true.
        string? problem = reply.userInOtherAlliance ? "Text_Alliance_JoinRequest_AlreadyInAlliance"
            : reply.allianceFull == true ? "Text_Alliance_JoinRequest_Full"
            : null;
        // During a battle or replay the message is dropped and not shown later.
        if (problem != null && !Modes.InBattleOrReplay)
        {
            UI.ConfirmationScreen.Instance?.Open(new UI.ConfirmationInfo
            {
                LocalizedTitleText = LocUtil.Localize("Text_COMMON_Alliance"),
                LocalizedDescriptionText = LocUtil.Localize(problem, reply.otherUserName),
                LocalizedConfirmButtonText = LocUtil.Localize("Text_Common_Okay"),
                ShowCancelButton = false,
            });
        }

        return true;
    }

    private sealed record CreateAllianceData(AnalyticsPayload? AnalyticsData, Action? OnRefused);

    /// <summary>
    /// FactionBefore is taken when the update is sent, because the wallet may already hold the new
    /// faction once the reply is handled.
    /// </summary>
    private sealed record UpdateAllianceData(Faction FactionBefore, string NewName);

    private sealed record JoinAllianceData(Action<int>? Callback, Action? OnRefused);

    private sealed record LeaveAllianceData(AnalyticsPayload? AnalyticsData, Action? Callback);
}
