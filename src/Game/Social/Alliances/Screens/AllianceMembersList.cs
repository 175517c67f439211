/*
 * Shows one row per member and numbers the rows in the order of the array, without sorting it. For
 * the player's own alliance, EachFrame waits until the wallet has the alliance and its members,
 * then fills the list once. Refresh makes it do so again. With LoadOtherAlliance set, the wallet
 * is ignored and the owner calls Populate.
 */
namespace Ironvale.Game;

/// <summary>The members of an alliance, with the most trophies first. The player's own alliance is read from the wallet.</summary>
public sealed class AllianceMembersList : Behaviour
{
    private readonly List<AllianceMemberListItem> m_Members = [];

    [Authored] private ScrollView m_MembersScrollRect = null!;
    [Authored] private AllianceMemberListItem m_MemberListItemPrefab = null!;
    [Authored] private AllianceMemberPopup? m_PopUp;
    [Authored] private Text? m_Counter;
    private bool m_MembersPopulated;

    [Authored] public bool LoadOtherAlliance { get; set; }

    public void Populate(AllianceMemberInfo[] members, int faction)
    {
        ClearMembers();
        foreach (AllianceMemberInfo member in members)
        {
            AllianceMemberListItem row = m_MembersScrollRect.AddRow(m_MemberListItemPrefab);
            row.Populate(member, faction, m_PopUp);
            // The count before the row is added is its place from 0, so this has to stay above the
            // Add.
            row.SetPvpRanking(m_Members.Count);
            m_Members.Add(row);
        }

        m_MembersPopulated = true;
        m_Counter?.Value = UI.Util.ShareToString(m_Members.Count, AllianceUIManager.GetMemberCap());
    }

    public void ClearMembers()
    {
        m_Members.DestroyRows();
        m_MembersPopulated = false;
    }

    /// <summary>
    /// The old rows stay visible until Populate replaces them.
    /// </summary>
    public void Refresh()
    {
        m_MembersPopulated = false;
        m_PopUp?.Object.Active = false;
    }

    protected override void WhenEnabled()
    {
        // Members may have arrived while the list was disabled and not subscribed, so it starts by
        // reading them again.
        Refresh();
        m_MembersScrollRect.Position = Vector2.UnitY;
        AllianceManager.OnMembersReceived += Refresh;
    }

    protected override void WhenDisabled() => AllianceManager.OnMembersReceived -= Refresh;

    protected override void EachFrame()
    {
        if (LoadOtherAlliance || m_MembersPopulated || PlayerWallet.Get() is not { } wallet || wallet.GetAllianceInfo() is not { } alliance)
            return;
        if (wallet.GetAllianceMembers() is { } members)
            Populate(members, alliance.faction);
    }
}
