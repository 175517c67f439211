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
        int columns = Math.Max(1, Maths.Cut((page.Size.X + GAP) / (WIDTH + GAP)));
        for (int i = 0; i < s_Names.Length; i++)
        {
            RectTransform cell = Kit.Place(page, s_Names[i], Align.UpperLeft, i % columns * (WIDTH + GAP), -(i / columns) * (HEIGHT + GAP), WIDTH, HEIGHT);
            Kit.Write(Kit.Place(cell, "Name", Align.LowerLeft, 0, 0, WIDTH, 18), s_Names[i], "Strong", 12, Skin.Inks.Muted);
            if (Resources.Load<Template>("Kit/" + s_Names[i]) is not { } template)
                continue;
            var part = (RectTransform)World.Copy(template, cell).Transform;
            part.AnchorMin = part.AnchorMax = part.Pivot = new Vector2(0, 1);
            part.AnchoredPosition = new Vector2(PART, -PART);
            if (part.Object.GetBelow<Text>() is { Value.Length: 0 } text)
                text.Value = s_Names[i];
            float room = HEIGHT - 22;
            part.LocalScale = new Vector3(MathF.Min(1, MathF.Min((WIDTH - PART * 2) / part.Size.X, room / part.Size.Y)));
        }
    }
}
