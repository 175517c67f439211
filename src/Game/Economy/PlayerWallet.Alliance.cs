/*
 * Keeps what the wallet knows of the player's alliance: id, rank, join time, members and
 * donations. These arrive through separate setters, so one can be missing while another is set; an
 * id of 0 means no alliance. The rank is cached, and while it is None it is looked up in the
 * member list. The alliance's side is kept in Played.AllianceSide, which SetAllianceInfo and
 * ClearAllianceInfo change together with m_AllianceInfo. Member changes are applied locally at
 * once, whether or not they are also sent to the server.
 */
namespace Ironvale.Game;

/// <summary>The player's alliance membership and card donations.</summary>
public sealed partial class PlayerWallet
{
    private readonly Dictionary<long, int> m_DonationsPerRequest = [];
    private List<AllianceMemberInfo>? m_AllianceMembers = [];
    private AllianceInfo? m_AllianceInfo;
    private int m_Alliance;
    private Rank m_Rank;
    private long m_AllianceJoinTime;
    private bool m_PlayerHasDonationRequest;
    private long m_DonationEndTimer;
    private int m_DonationTotal;

    /// <summary>
    /// The numbers are shared with the server: ranks in its records are cast straight to this enum,
    /// and AdjustRank sends them back as int. Renumbering them would break both directions.
    /// </summary>
    public enum Rank
    {
        None = 0,
        Soldier = 10000,
        Officer = 11000,
        Leader = 12000,
    }

    /// <summary>
    /// Depends on the PvP tier of the active faction, so it can change when the player switches
    /// sides. Null means a donation limit of 0 and no donations.
    /// </summary>
    public AllianceDonationLimits? DonationLimits => AllianceDonationLimitsDB.Get(GetPvPTier());

    public int GetPlayerAlliance() => m_Alliance;

    public void SetPlayerAlliance(int id) => m_Alliance = id;

    public long GetAllianceJoinTime() => m_AllianceJoinTime;

    public void SetAllianceJoinTime(long time) => m_AllianceJoinTime = time;

    /// <summary>
    /// The flag may stay true after the request has run out, so the end time is checked too; in the
    /// very second of the end, the request is already closed.
    /// </summary>
    public bool PlayerHasDonationRequest() => m_Alliance != 0 && m_PlayerHasDonationRequest && ServerTime.UtcNowTimestamp < m_DonationEndTimer;

    public void SetPlayerHasDonationRequest(bool has) => m_PlayerHasDonationRequest = has;

    /// <summary>When the open request ends, in seconds since 1970.</summary>
    public long GetDonationRequestTimer() => m_DonationEndTimer;

    public void SetDonationRequestTimer(long end) => m_DonationEndTimer = end;

    public int GetDonationTotal() => m_DonationTotal;

    public void SetDonationTotal(int count) => m_DonationTotal = count;

    public AllianceInfo? GetAllianceInfo() => m_AllianceInfo;

    public void SetAllianceInfo(AllianceInfo info)
    {
        m_AllianceInfo = info;
        Played.AllianceSide = info.faction == 0 ? Faction.Brask : Faction.Skarn;
    }

    public void ClearAllianceInfo()
    {
        m_AllianceInfo = null;
        Played.AllianceSide = Faction.None;
    }

    public void AddDonation() => m_DonationTotal++;

    public int GetDonationsForRequest(long id) => m_DonationsPerRequest.GetValueOrDefault(id);

    public void SetDonationsForRequest(long id, int amount) => m_DonationsPerRequest[id] = amount;

    public void AddDonationsForRequest(long id, int amount) => m_DonationsPerRequest[id] = GetDonationsForRequest(id) + amount;

    public void ClearDonations() => m_DonationsPerRequest.Clear();

    public int GetDonationLimit() => DonationLimits?.m_DailyDonationLimit ?? 0;

    /// <summary>Legendary cards can't be donated.</summary>
    public bool CanDonateToRequest(long id, Rarity rarity) =>
        DonationLimits is { } limits && m_DonationTotal < limits.m_DailyDonationLimit && GetDonationsForRequest(id) < limits.GetDonate(rarity);

    /// <summary>
    /// The donation total and the counts per request are kept, so losing the alliance doesn't by
    /// itself let the player donate more.
    /// </summary>
    public void ClearAllianceData()
    {
        ClearAllianceInfo();
        m_AllianceMembers = null;
        m_Rank = Rank.None;
        m_Alliance = 0;
        m_PlayerHasDonationRequest = false;
        AllianceUIManager.Get()?.ClearAllianceLogs();
        AllianceUIManager.Get()?.ClearAllianceMembers();
    }

    public Faction GetAllianceFaction() => Played.AllianceSide;

    /// <inheritdoc cref="Played.AllianceCurrencySide"/>
    public Faction GetAllianceCurrencyFaction() => Played.AllianceCurrencySide;

    public Rank GetAllianceRank()
    {
        // The lookup is repeated on each call until the player's own entry is found with a rank
        // other than None; from then on the cached rank is used.
        if (m_Rank == Rank.None && GetAllianceMember(Played.UserID) is { } self)
            m_Rank = (Rank)self.rank;
        return m_Rank;
    }

    public void SetAllianceMembers(AllianceMemberInfo[]? members)
    {
        m_AllianceMembers = [.. members ?? []];
        m_AllianceMembers.Sort();
        // Forgetting the cached rank makes GetAllianceRank read it from the new list. The record
        // gives the time since joining, which is turned into a fixed moment: at 1000 with 300
        // elapsed, the join time is 700.
        m_Rank = Rank.None;
        if (GetAllianceMember(Played.UserID) is { } self)
            m_AllianceJoinTime = ServerTime.UtcNowTimestamp - self.elapsedTimeSinceJoin;
    }

    public AllianceMemberInfo[]? GetAllianceMembers() => m_AllianceMembers is { Count: > 0 } ? [.. m_AllianceMembers] : null;

    public AllianceMemberInfo? GetAllianceMember(string userID) => m_AllianceMembers?.Find(member => member.userid == userID);

    /// <summary>Only the player's own actions are sent to the server.</summary>
    public void RemoveAllianceMember(string userID, bool sendServerMessage)
    {
        if (sendServerMessage)
            ServerInterface.Get()?.KickPlayer(userID);
        if (GetAllianceMember(userID) is { } member)
            m_AllianceMembers!.Remove(member);
        RefreshAllianceScreens();
    }

    public void PromoteAllianceMember(string userID, Rank rank, bool sendServerMessage)
    {
        if (sendServerMessage)
            ServerInterface.Get()?.AdjustRank(userID, (int)rank);
        if (GetAllianceMember(userID) is { } member)
        {
            member.rank = (int)rank;
            // The cache has to follow the player's own entry, or GetAllianceRank would go on
            // returning the old rank.
            if (userID == Played.UserID)
                m_Rank = rank;
        }

        RefreshAllianceScreens();
        AllianceManager.NoteMembersChanged();
    }

    private static void RefreshAllianceScreens()
    {
        AllianceUIManager.Get()?.Refresh();
        AllianceUIManager.Get()?.RefreshLogs();
    }
}
