/*
 * Copies the board template and gives each of its panels one alignment rule, with a tab named
 * after it. The template has to hold a panel and a tab for each entry of s_Rules.
 */
using Ironvale.Game.Core.UI;
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>A tabbed panel; each tab shows the same elements in a different layout.</summary>
internal static class ScreenLayouts
{
    private static readonly UILayout.Alignment[] s_Rules =
        [UILayout.Alignment.Horizontal_Left, UILayout.Alignment.Horizontal_Center, UILayout.Alignment.Horizontal_Ends, UILayout.Alignment.Horizontal_Stretch];

    public static void Add(RectTransform ground)
    {
        var board = (RectTransform)World.Copy(Resources.Load<Template>("Developer/LayoutBoard")!, ground).Transform;
        Transform tabs = board.Find("Tabs")!;
        for (int i = 0; i < s_Rules.Length; i++)
        {
            // Panels are numbered from 1 but tabs from 0, so rule 0 belongs to Panel1 and the
            // first tab.
            board.Find($"Panel{i + 1}")!.Get<UILayout>()!.Align = s_Rules[i];
            // Cuts the common prefix, so Horizontal_Ends becomes "Ends"; a rule without that
            // prefix would be cut wrongly.
            LocUtil.AssignText(tabs.Child(i).Find("Label")!.Get<Text>(), s_Rules[i].ToString()["Horizontal_".Length..]);
        }

        tabs.Child(0).Get<TabButton>()!.Select();
    }
}
