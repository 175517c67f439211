/*
 * Fills a scroll list with one item per banner number and remembers the selected one, which OK
 * then confirms through the item's own OnClick.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>All banners that an alliance can choose from.</summary>
public sealed class AllianceBannerPickerScreen : Screen
{
    [Authored] private AllianceBannerItem m_BannerPrefab = null!;
    [Authored] private ScrollView m_ScrollRect = null!;
    private AllianceBannerItem? m_Selected;

    public void OnSelection(AllianceBannerItem item)
    {
        // Selecting the same item again must not deselect it, as Select has just lit it.
        if (item != m_Selected)
            m_Selected?.Deselect();
        m_Selected = item;
    }

    public void OnOkClicked() => m_Selected?.OnClick();

    public void OnExitClicked() => Close();

    protected override void OnPostLoadStart()
    {
        for (int banner = 0; banner < AllianceBanners.COUNT; banner++)
            m_ScrollRect.AddRow(m_BannerPrefab).Init(this, banner);
    }
}
