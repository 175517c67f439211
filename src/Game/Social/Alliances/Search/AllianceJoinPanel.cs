namespace Ironvale.Game;

/// <summary>Searches alliances by name and lists them.</summary>
public class AllianceJoinPanel : LoadingClientBehaviour
{
    private readonly Dictionary<int, AllianceListItem> m_Alliances = [];

    [Authored] private InputField m_SearchField = null!;
    [Authored] private ScrollView m_ScrollRect = null!;
    [Authored] private SceneObject m_NoneFound = null!;

    public static void OnCreateClicked() => AllianceUIManager.Get()?.OnCreateButtonClicked();

    public virtual void OnSearchClicked() => Search(id: 0, Languages.ANY, minRank: 0, minMembers: 0, AllianceUIManager.GetMemberCap());

    public void OnSearchComplete(AllianceSearchInfo2[]? results)
    {
        if (!this.Exists())
            return;
        ClearSearchPanel();
        foreach (AllianceSearchInfo2 alliance in results ?? [])
            AllianceUIManager.Get()?.AddAllianceForJoin(alliance);
        m_NoneFound.Active = m_Alliances.Count == 0;
    }

    /// <summary>Both lists receive the results of each other's searches, so an alliance may be listed already.</summary>
    public void AddAlliance(AllianceListItem prefab, AllianceSearchInfo2 alliance)
    {
        if (!m_Alliances.TryGetValue(alliance.id, out AllianceListItem? row))
            m_Alliances[alliance.id] = row = m_ScrollRect.AddRow(prefab);
        row.Populate(alliance);
        m_NoneFound.Active = false;
        m_ScrollRect.Position = Vector2.UnitY;
    }

    public void ClearSearchPanel()
    {
        m_Alliances.Values.ToList().DestroyRows();
        m_Alliances.Clear();
    }

    protected void Search(int id, int language, int minRank, int minMembers, int maxMembers)
    {
        ClearSearchPanel();
        string name = m_SearchField.Value.Trim();
        if (AllianceTexts.HasReservedCharacter(name))
            m_NoneFound.Active = true;
        else
            ServerInterface.AdvancedSearchAlliance(name, id, language, minRank, minMembers, maxMembers, OnSearchComplete);
    }

    protected override void WhenCreated() => m_SearchField.Submitted.Add(_ => OnSearchClicked());

    protected override void PostLoadStart() => OnSearchClicked();
}
