/*
 * Extends the name search with filters that the buttons change one step at a time. Set writes a
 * number and its text together, so what is shown matches what OnSearchClicked sends. A changed
 * filter takes effect with the next search, which starts when the player asks for one or the panel
 * is enabled.
 */
namespace Ironvale.Game;

/// <summary>The search list with filters for id, language, trophies and size.</summary>
public sealed class AllianceAdvancedSearchPanel : AllianceJoinPanel
{
    [Authored] private InputField m_AllianceTag = null!;
    [Authored] private Dropdown m_Language = null!;
    [Authored] private Text m_MinRankText = null!;
    [Authored] private Text m_MinMembersText = null!;
    [Authored] private Text m_MaxMembersText = null!;
    private int m_MinRank;
    private int m_MinMembers;
    private int m_MaxMembers;

    private static int Cap => AllianceUIManager.GetMemberCap();

    /// <summary>
    /// A tag that is not a number is sent as -1. Option 0 gives Languages.ANY and option n gives
    /// ANY + n, so the order of the dropdown must match the numbering of the languages.
    /// </summary>
    public override void OnSearchClicked() =>
        Search(int.TryParse(m_AllianceTag.Value, out int id) ? id : -1, m_Language.Value + Languages.ANY, m_MinRank, m_MinMembers, m_MaxMembers);

    public void OnLessRankClicked() => Set(ref m_MinRank, m_MinRankText, Math.Max(m_MinRank - AllianceForm.TROPHY_STEP, 0));

    public void OnMoreRankClicked() => Set(ref m_MinRank, m_MinRankText, m_MinRank + AllianceForm.TROPHY_STEP);

    public void OnFewerMinMembersClicked() => Set(ref m_MinMembers, m_MinMembersText, Math.Max(m_MinMembers - 1, 0));

    /// <summary>
    /// Stays at or below the maximum and below the cap: with a cap of 50 it stops at 49, or at 30
    /// if the maximum is 30.
    /// </summary>
    public void OnMoreMinMembersClicked() => Set(ref m_MinMembers, m_MinMembersText, Math.Min(m_MinMembers + 1, Math.Min(Cap - 1, m_MaxMembers)));

    public void OnFewerMaxMembersClicked() => Set(ref m_MaxMembers, m_MaxMembersText, Math.Max(m_MaxMembers - 1, m_MinMembers));

    public void OnMoreMaxMembersClicked() => Set(ref m_MaxMembers, m_MaxMembersText, Math.Min(m_MaxMembers + 1, Cap));

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Without this the maximum would start at 0 and the first search would ask for alliances
        // of no members.
        Set(ref m_MaxMembers, m_MaxMembersText, Cap);

        m_Language.Options.Add(LocUtil.Localize("Text_Alliance_AnyLanguage"));
        m_Language.Options.AddRange(LocUtil.GetLanguageCodes().Select(static code => LocUtil.Localize(LocUtil.GetLanguageKeyFromCode(code))));
        m_Language.Value = 0;
    }

    protected override void WhenEnabled() => OnSearchClicked();

    /// <summary>Being enabled has already sent the first search.</summary>
    protected override void PostLoadStart()
    {
    }

    private static void Set(ref int filter, Text text, int value)
    {
        filter = value;
        text.Value = Core.Util.FormatNumber(value);
    }
}
