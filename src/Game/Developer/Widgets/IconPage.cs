/*
 * Fills a scrolling grid with one cell for each sprite that counts as an icon or a rank, in sorted
 * order, with its name below.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>All icons with their names.</summary>
internal sealed class IconPage : IWidgetPage
{
    public string Title => "Icons";

    public void Fill(RectTransform page)
    {
        RectTransform content = Kit.ScrollWindow(Kit.Over(page, "Scroll"));
        var grid = content.Object.Add<Grid>();
        // Must match the size given to each cell below.
        grid.Cell = new Vector2(84, 74);
        grid.Spacing = new Vector2(4, 8);
        // \"Icon_\" may stand anywhere in the name, but \"Rank_\" only at its start.
        foreach (string name in Sprites.Names.Where(name => name.Contains("Icon_") || name.StartsWith("Rank_")).Order())
        {
            RectTransform cell = Kit.Place(content, name, Align.UpperLeft, 0, 0, 84, 74);
            Kit.Show(Kit.Place(cell, "Icon", Align.Upper, 0, 0, 48, 48), name);
            Text label = Kit.Write(Kit.Place(cell, "Name", Align.Lower, 0, 0, 84, 20), name.Replace("Icon_", ""), "Strong", 12, Skin.Inks.Muted, Align.Center);
            label.Fit = true;
        }
    }
}
