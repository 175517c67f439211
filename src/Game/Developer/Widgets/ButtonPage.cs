/*
 * Lays out one row for each kind of button, with a live button that counts its clicks and then a
 * still picture of each state, under a line of headings. A separate line of HUD buttons with
 * badges runs along the lower edge. The stills are plain images that take no input, so their
 * sprite, ink and label position are set by hand.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Every kind of button: a live one, and a static sample of each state.</summary>
internal sealed class ButtonPage : IWidgetPage
{
    private const float WIDTH = 150, HEIGHT = 54, STEP_X = 170, STEP_Y = 74;

    /// <summary>
    /// Suffixes that, added to a kind, name its sprite. Their order must match the headings after
    /// the first, and AddRow relies on index 2 being pressed and 3 disabled.
    /// </summary>
    private static readonly string[] s_States = ["", "_Hover", "_Pressed", "_Disabled"];

    public string Title => "Buttons";

    public void Fill(RectTransform page)
    {
        (string Kind, string Label, Color Ink)[] kinds =
        [
            ("Primary", "Build", Skin.Inks.OnAccent), ("Secondary", "Info", Skin.Inks.Text), ("Ready", "Collect", Color.Parse("04241F")),
            ("Premium", "Finish", Color.Parse("082033")), ("Danger", "Leave", Color.Parse("FFD7D7")),
        ];
        string[] heads = ["Try it", "Normal", "Hover", "Pressed", "Disabled"];
        // Uses the same left edge and step as the rows, so heading i stands over column i: the
        // last begins at 120 + 4 * 170 = 800.
        for (int i = 0; i < heads.Length; i++)
            Kit.Write(Kit.Place(page, heads[i], Align.UpperLeft, 120 + i * STEP_X, 0, WIDTH, 24), heads[i], "Strong", 15, Skin.Inks.Muted, Align.Center);
        // Negative y runs down from the top edge: the first row is at -34 and the fifth at -34 - 4
        // * 74 = -330.
        for (int i = 0; i < kinds.Length; i++)
            AddRow(page, kinds[i].Kind, kinds[i].Label, kinds[i].Ink, -34 - i * STEP_Y);
        AddHudButtons(page);
    }

    private static void AddRow(RectTransform page, string kind, string text, Color ink, float y)
    {
        Kit.Write(Kit.Place(page, kind + "Name", Align.UpperLeft, 0, y, 110, HEIGHT), kind, "Strong", 15, Skin.Inks.Muted);
        RectTransform live = Kit.Place(page, kind, Align.UpperLeft, 120, y, WIDTH, HEIGHT);
        Kit.Label(live, text, ink);
        // Fetched after Kit.Label has created it, since the click handler rewrites this text.
        Text label = live.Object.GetBelow<Text>()!;
        int count = 0;
        // The handler captures this row's own count, so the first click on the first row gives
        // \"Build 1\" and other rows are unaffected.
        Kit.MakeButton(live, kind, () => label.Value = $"{text} {++count}");
        for (int i = 0; i < s_States.Length; i++)
        {
            // The + 1 skips the column of the live button.
            RectTransform still = Kit.Place(page, kind + s_States[i], Align.UpperLeft, 120 + (i + 1) * STEP_X, y, WIDTH, HEIGHT);
            Kit.Show(still, kind + s_States[i]);
            Kit.Label(still, text, i == 3 ? Control.DisabledTextColor : ink);
            // The pressed sample has its label lowered by 4, as no button is there to move it.
            if (i == 2)
                still.Find("Label")!.LocalPosition -= new Vector3(0, 4, 0);
        }
    }

    private static void AddHudButtons(RectTransform page)
    {
        (string Name, string Badge, string Count)[] buttons =
            [("Event", "BadgeNew", "3"), ("Missions", "BadgeReady", "2"), ("Mail", "BadgeNew", "1"), ("Store", "BadgeNew", "4"),
                ("Crates", "BadgeReady", "12")];
        // A step of 92 leaves 14 between buttons that are 78 wide.
        for (int i = 0; i < buttons.Length; i++)
        {
            RectTransform button = Kit.Place(page, buttons[i].Name, Align.LowerLeft, i * 92, 20, 78, 80);
            Kit.MakeButton(button, "HudButton");
            Kit.Show(Kit.Place(button, "Icon", Align.Upper, 0, -12, 42, 42), "Icon_" + buttons[i].Name);
            Text name = Kit.Write(Kit.Place(button, "Name", Align.Lower, 0, 7, 74, 20), buttons[i].Name, "Button", 14, null, Align.Center);
            name.Fit = true;
            // A count of two digits, such as 12, gets a badge 34 wide instead of 26.
            RectTransform badge = Kit.Place(button, "Badge", Align.UpperRight, 8, 10, buttons[i].Count.Length > 1 ? 34 : 26, 28);
            Kit.Show(badge, buttons[i].Badge);
            Kit.Write(Kit.Over(badge, "Count", 0, 2), buttons[i].Count, "Number", 16, Color.White, Align.Center);
        }
    }
}
