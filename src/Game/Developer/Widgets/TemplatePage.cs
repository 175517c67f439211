/*
 * Shows a copy of each listed template in a grid of equal cells, scaled to fit and with its
 * resource name below. A button in the lower right corner opens a sample popup, which is put
 * together from a panel template and two button templates. Write fills the popup's texts by child
 * name, so those names must match the templates. Both choices and the close button merely destroy
 * the popup.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>The templates that screens are built of.</summary>
internal sealed class TemplatePage : IWidgetPage
{
    private static readonly string[] s_Names =
    [
        "PrimaryButton", "SecondaryButton", "ReadyButton", "PremiumButton", "DangerButton", "IconButton", "HudButton", "Tab", "ResourceBar",
        "Amount", "ProgressBar", "Slider", "Toggle", "InputField", "Dropdown", "Badge", "ReadyBadge", "Heading", "BodyText", "CardFrame", "Toast", "Tooltip",
    ];

    public string Title => "Templates";

    public void Fill(RectTransform page)
    {
        const float WIDTH = 240, HEIGHT = 92, GAP = 6, PART = 4;
        // The added GAP makes up for the last column, which has no gap after it: four columns take
        // 978, and (978 + 6) / 246 is 4. At least one column is kept, because the loop divides by
        // this number.
        int columns = Math.Max(1, Maths.Cut((page.Size.X + GAP) / (WIDTH + GAP)));
        for (int i = 0; i < s_Names.Length; i++)
        {
            RectTransform cell = Kit.Place(page, s_Names[i], Align.UpperLeft, i % columns * (WIDTH + GAP), -(i / columns) * (HEIGHT + GAP), WIDTH, HEIGHT);
            Kit.Write(Kit.Place(cell, "Name", Align.LowerLeft, 0, 0, WIDTH, 18), s_Names[i], "Strong", 12, Skin.Inks.Muted);
            // A template that can't be loaded leaves a cell with just its name, and the loop goes
            // on.
            if (Resources.Load<Template>("Kit/" + s_Names[i]) is not { } template)
                continue;
            var part = (RectTransform)World.Copy(template, cell).Transform;
            part.AnchorMin = part.AnchorMax = part.Pivot = new Vector2(0, 1);
            part.AnchoredPosition = new Vector2(PART, -PART);
            // Fills in a text that the template leaves empty, which would otherwise show nothing;
            // a text with content stays as it is.
            if (part.Object.GetBelow<Text>() is { Value.Length: 0 } text)
                text.Value = s_Names[i];
            // Keeps the part clear of the name, which is 18 high, and of the margin of 4 above the
            // part.
            float room = HEIGHT - 22;
            // One factor for all axes keeps the proportions, and the limit of 1 stops small parts
            // from being enlarged. A part of 464 by 70 gets min(1, 232 / 464, 70 / 70) = 0.5. It
            // shrinks towards its upper left pivot, so the margin stays.
            part.LocalScale = new Vector3(MathF.Min(1, MathF.Min((WIDTH - PART * 2) / part.Size.X, room / part.Size.Y)));
        }

        RectTransform open = Kit.Place(page, "Popup", Align.LowerRight, 0, 0, 180, 54);
        Kit.MakeButton(open, "Primary", () => OpenPopup(page.Root));
        Kit.Label(open, "Open popup", Skin.Inks.OnAccent);
    }

    private static void OpenPopup(Transform root)
    {
        if (Resources.Load<Template>("Kit/PopupPanel") is not { } template)
            return;
        SceneObject popup = World.Copy(template, root);
        Write(popup, "Title", "Finish now?");
        Write(popup, "Text", "The Bunkhouse will be ready at once. 1h 24m would be left.");
        AddChoice(popup, "SecondaryButton", "Wait");
        AddChoice(popup, "PremiumButton", "Finish");
        popup.Transform.FindDeep("Close")!.Get<Button>()!.Clicked.Add(() => World.Destroy(popup));
    }

    private static void AddChoice(SceneObject popup, string template, string text)
    {
        SceneObject choice = World.Copy(Resources.Load<Template>("Kit/" + template)!, popup.Transform.FindDeep("Buttons"));
        // Both choices get the same flexible weight, so neither claims more of the spare room than
        // the other.
        choice.Add<LayoutEntry>().Flexible = Vector2.One;
        Write(choice, "Label", text);
        choice.Get<Button>()!.Clicked.Add(() => World.Destroy(popup));
    }

    private static void Write(SceneObject place, string name, string text) => LocUtil.AssignText(place.Transform.FindDeep(name)?.Get<Text>(), text);
}
