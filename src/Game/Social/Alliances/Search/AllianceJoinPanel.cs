/*
 * Sends a search to the server and turns the reply into rows. Search clears the old rows and sends
 * the request, and OnSearchComplete fills the list when the answer comes. A subclass changes the
 * filters by overriding OnSearchClicked, which submitting the name field also calls.
 */
namespace Ironvale.Game;

/// <summary>Searches alliances by name and lists them.</summary>
public class AllianceJoinPanel : LoadingClientBehaviour
{
    private readonly List<AllianceListItem> m_Alliances = [];

    [Authored] private InputField m_SearchField = null!;
    [Authored] private AllianceListItem m_AllianceListItemPrefab = null!;
    [Authored] private ScrollView m_ScrollRect = null!;
    [Authored] private SceneObject m_NoneFound = null!;

    public static void OnCreateClicked() => AllianceUIManager.Get()?.OnCreateButtonClicked();

    public virtual void OnSearchClicked() => Search(id: 0, Languages.ANY, minRank: 0, minMembers: 0, AllianceUIManager.GetMemberCap());

    public void OnSearchComplete(AllianceSearchInfo2[]? results)
    {
        // The panel may have been destroyed while the search was on its way.
        if (!this.Exists())
            return;
        // Cleared again although Search did so, because two searches can overlap and their results
        // would otherwise pile up in one list.
        ClearSearchPanel();
        foreach (AllianceSearchInfo2 alliance in results ?? [])
            AddAlliance(alliance);
        m_NoneFound.Active = m_Alliances.Count == 0;
    }

    public void AddAlliance(AllianceSearchInfo2 alliance)
    {
        AllianceListItem row = m_ScrollRect.AddRow(m_AllianceListItemPrefab);
        row.Populate(alliance);
        m_Alliances.Add(row);
        m_NoneFound.Active = false;
        m_ScrollRect.Position = Vector2.UnitY;
    }

    public void ClearSearchPanel() => m_Alliances.DestroyRows();

    protected void Search(int id, int language, int minRank, int minMembers, int maxMembers)
    {
        ClearSearchPanel();
        string name = m_SearchField.Value.Trim();
        // Such a name is not sent at all; the player sees the same notice as for a search without
        // results.
        if (AllianceTexts.HasReservedCharacter(name))
            m_NoneFound.Active = true;
        else
            ServerInterface.AdvancedSearchAlliance(name, id, language, minRank, minMembers, maxMembers, OnSearchComplete);
    }

    protected override void WhenCreated() => m_SearchField.Submitted.Add(_ => OnSearchClicked());

    protected override void PostLoadStart() => OnSearchClicked();
}
