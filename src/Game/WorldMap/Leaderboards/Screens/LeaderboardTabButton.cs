/*
 * Presents one collection as a tab. Setup stores the collection and the callback; a click only
 * reports the collection, and whoever receives it calls Select to change the look of the tabs.
 */
namespace Ironvale.Game.UI;

/// <summary>The tab of one leaderboard. Its screen decides when it is selected.</summary>
public sealed class LeaderboardTabButton : Behaviour
{
    [Authored] private Text m_Text = null!;
    [Authored] private SceneObject[] m_SelectedObjects = [], m_DeselectedObjects = [];

    private LeaderboardEntryCollection m_Collection = null!;
    private Action<LeaderboardEntryCollection>? m_OnClickCallback;

    public void Setup(LeaderboardEntryCollection collection, Action<LeaderboardEntryCollection> onClick)
    {
        m_Collection = collection;
        m_OnClickCallback = onClick;
        Object.Name = collection.ID;
        LocUtil.AssignText(m_Text, collection.LocalizedName);
    }

    public void Select(bool selected)
    {
        // Both groups are set on each call, so Select may be repeated with the same value.
        foreach (SceneObject part in m_SelectedObjects)
            part.Active = selected;
        foreach (SceneObject part in m_DeselectedObjects)
            part.Active = !selected;
        m_Text.Color = selected ? Skin.Inks.OnAccent : Skin.Inks.Muted;
    }

    /// <summary>
    /// Before Setup there is no callback, and a click does nothing.
    /// </summary>
    public void OnClick() => m_OnClickCallback?.Invoke(m_Collection);
}
