/*
 * Fills a page of the widgets scene with two independent samples. Fill stretches a panel along the
 * page's left side, adds a column to the content that Kit.Scroll returns and has AddRow append
 * rows to it. AddCards then lays a grid over the space right of the panel, and AddMarks decorates
 * its cards. Texts and numbers come from the loop index, so no player data is needed.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>A hundred rows to scroll, and cards of all rarities in a grid.</summary>
internal sealed class ListPage : IWidgetPage
{
    private const int ROWS = 100;

    public string Title => "Lists";

    public void Fill(RectTransform page)
    {
        RectTransform panel = Kit.Place(page, "Panel", Align.UpperLeft, 0, 0, 520, 0);
        // With the lower anchor at the page's bottom and the lower offset at 0, the panel takes
        // the page's height in place of the 0 given to Place.
        panel.AnchorMin = Vector2.Zero;
        panel.OffsetMin = panel.OffsetMin with { Y = 0 };
        Kit.ShowPanel(panel);
        Column rows = Kit.Scroll(panel).Object.Add<Column>();
        rows.Spacing = 6;
        for (int i = 1; i <= ROWS; i++)
            AddRow(rows.Transform, i);
        AddCards(page);
    }

    private static void AddRow(Transform rows, int number)
    {
        RectTransform row = Kit.Place(rows, "Row" + number, Align.UpperLeft, 0, 0, 0, 52);
        Kit.Show(row, "Field", isTarget: true);
        Kit.Write(Kit.Place(row, "Rank", Align.Left, 14, 0, 50, 40), $"{number}", "Number", 20, Skin.Inks.Accent);
        Kit.Write(Kit.Place(row, "Name", Align.Left, 70, 0, 200, 40), $"Player {number}", "Strong", 15);
        Kit.Show(Kit.Place(row, "Cup", Align.Right, -150, 0, 26, 26), "Icon_Trophy");
        Kit.Write(Kit.Place(row, "Points", Align.Right, -96, 0, 50, 40), $"{4000 - number * 17}", "Number", 18, null, Align.Right);
        RectTransform visit = Kit.Place(row, "Visit", Align.Right, -8, 0, 78, 42);
        Text label = Kit.Label(visit, "Visit", Skin.Inks.Text, 15);
        // The handler captures this row's own label, so a click changes that row alone, until the
        // page is built again.
        Kit.MakeButton(visit, "Secondary", () => label.Value = "Seen");
    }

    private static void AddCards(RectTransform page)
    {
        RectTransform grid = Kit.Over(page, "Cards", 560, 20, 0, 0);
        var layout = grid.Object.Add<Grid>();
        layout.Cell = new Vector2(128, 178);
        layout.Spacing = new Vector2(24, 20);
        string[] rarities = ["Common", "Rare", "Epic", "Legendary"];
        // The index picks everything on a card: card 5 is Rare with 2 marks, shows the number 6
        // and "Lv 8", and has the spell icon because it is past the first four.
        for (int i = 0; i < 8; i++)
        {
            RectTransform card = Kit.Place(grid, "Card" + i, Align.UpperLeft, 0, 0, 128, 178);
            Kit.MakeButton(card, "Card_" + rarities[i % 4]);
            RectTransform points = Kit.Place(card, "Points", Align.UpperLeft, -3, 4, 32, 32);
            Kit.Show(points, i < 4 ? "Points" : "Charges");
            Kit.Write(Kit.Over(points, "Number", 0, 3), $"{i + 1}", "Number", 20, Color.White, Align.Center);
            Kit.Show(Kit.Place(card, "Picture", Align.Center, 0, 18, 76, 76), i < 4 ? "Icon_Units" : "Icon_Spell");
            AddMarks(card, rarities[i % 4], i % 4 + 1);
            Kit.Write(Kit.Place(card, "Level", Align.LowerLeft, 12, 10, 60, 30), $"Lv {i + 3}", "Number", 17);
        }
    }

    private static void AddMarks(RectTransform card, string rarity, int count)
    {
        // Centres the marks: four stand at -15, -5, 5 and 15, a single one at 0. Dividing by 2f
        // keeps the half steps that an even count needs.
        for (int i = 0; i < count; i++)
            Kit.Show(Kit.Place(card, "Mark" + i, Align.Lower, (i - (count - 1) / 2f) * 10, 38, 10, 10), "Mark_" + rarity);
    }
}
