using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Builds UI elements in code, for developer scenes only. The game's own screens are templates.</summary>
internal static class Kit
{
    /// <summary>Creates a rectangle whose pivot and anchor are at the same corner, edge or centre.</summary>
    /// <param name="at">The anchor in the parent.</param>
    /// <param name="x">Offset to the right.</param>
    /// <param name="y">Offset upwards.</param>
    public static RectTransform Place(Transform parent, string name, Align at, float x, float y, float width, float height)
    {
        var rect = (RectTransform)World.CreateRect(name, parent).Transform;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2((int)at % 3 / 2f, 1 - (int)at / 3 / 2f);
        rect.SizeDelta = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(x, y);
        return rect;
    }

    /// <summary>Creates a rectangle that fills its parent, minus margins.</summary>
    public static RectTransform Over(Transform parent, string name, float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        var rect = (RectTransform)World.CreateRect(name, parent).Transform;
        rect.Fill();
        rect.OffsetMin = new Vector2(left, bottom);
        rect.OffsetMax = new Vector2(-right, -top);
        return rect;
    }

    public static Image Show(RectTransform rect, string sprite, bool isTarget = false)
    {
        var image = rect.Object.Add<Image>();
        image.Sprite = Sprites.Find(sprite);
        image.Kind = image.Sprite?.Border == Vector4.Zero ? ImageKind.Simple : ImageKind.Sliced;
        image.TouchTarget = isTarget;
        return image;
    }

    /// <summary>A large panel; one faction's skin adds a light strip along the top edge.</summary>
    public static void ShowPanel(RectTransform rect)
    {
        Show(rect, "Panel", isTarget: true);
        Show(Place(rect, "Strip", Align.Upper, 0, 0, 140, 4), "Strip");
    }

    public static Text Write(RectTransform rect, string text, string style, float size, Color? color = null, Align align = Align.Left)
    {
        var label = rect.Object.Add<Text>();
        label.Value = text;
        label.Style = style;
        label.Size = size;
        label.Color = color ?? Skin.Inks.Text;
        label.Align = align;
        label.TouchTarget = false;
        return label;
    }

    /// <summary>A button's label, offset to clear the button's bottom lip.</summary>
    public static Text Label(RectTransform button, string text, Color color, float size = 18)
    {
        Text label = Write(Over(button, "Label", 10, 12, 10, 5), text, "Button", size, color, Align.Center);
        label.Fit = true;
        return label;
    }

    public static Button MakeButton(RectTransform rect, string sprite, Action? clicked = null)
    {
        Show(rect, sprite, isTarget: true);
        var button = rect.Object.Add<Button>();
        if (clicked != null)
            button.Clicked.Add(clicked);
        return button;
    }

    public static RectTransform AddCanvas(string name)
    {
        SceneObject root = World.CreateRect(name);
        root.Add<CanvasScaler>();
        root.Add<Canvas>();
        return (RectTransform)root.Transform;
    }

    public static RectTransform AddBackground(RectTransform canvas)
    {
        RectTransform ground = Over(canvas, "Ground");
        Show(ground, "Background", isTarget: true);
        return ground;
    }

    /// <summary>The background of a simple scene: a title and a button back to the menu.</summary>
    public static RectTransform AddGround(string title)
    {
        RectTransform ground = AddBackground(AddCanvas(title));
        AddBack(ground);
        Write(Place(ground, "Title", Align.UpperLeft, 94, -14, 500, 52), title, "Title", 36);
        return ground;
    }

    public static void AddBack(RectTransform ground)
    {
        RectTransform back = Place(ground, "Back", Align.UpperLeft, 18, -12, 60, 58);
        MakeButton(back, "Secondary", static () => DeveloperScenes.Open(nameof(SceneMenu)));
        Show(Place(back, "Icon", Align.Center, 0, 4, 30, 30), "Icon_Back");
    }

    /// <summary>Instantiates a UI template, positioned from the upper left corner.</summary>
    public static SceneObject Put(RectTransform parent, string template, float x, float y, float width)
    {
        SceneObject part = World.Copy(Resources.Load<Template>("Kit/" + template)!, parent);
        var rect = (RectTransform)part.Transform;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        rect.AnchoredPosition = new Vector2(x, y);
        rect.SizeDelta = rect.SizeDelta with { X = width };
        return part;
    }

    public static InputField AddField(RectTransform parent, float x, float y, float width, string value)
    {
        InputField input = Put(parent, "InputField", x, y, width).Get<InputField>()!;
        input.Value = value;
        return input;
    }

    /// <summary>Tabs along the line under the title.</summary>
    public static void AddTabs(RectTransform ground, IReadOnlyList<string> names, int chosen, Action<int> turn)
    {
        RectTransform tabs = Place(ground, "Tabs", Align.UpperLeft, 24, -84, 146 * names.Count, 48);
        tabs.Object.Add<Row>().Spacing = 6;
        for (int i = 0; i < names.Count; i++)
        {
            int page = i;
            RectTransform tab = Place(tabs, names[i], Align.UpperLeft, 0, 0, 140, 48);
            MakeButton(tab, i == chosen ? "TabChosen" : "Tab", () => turn(page)).Depth = 0;
            Write(Over(tab, "Label", 8, 0, 8), names[i], "Button", 18, i == chosen ? Skin.Inks.OnAccent : Skin.Inks.Muted, Align.Center).Fit = true;
        }

        RectTransform line = Place(ground, "Line", Align.UpperLeft, 0, -132, 0, 3);
        line.AnchorMax = new Vector2(1, 1);
        Show(line, "TabLine");
    }

    /// <summary>A scroll view on a panel.</summary>
    public static RectTransform Scroll(RectTransform panel) => ScrollWindow(Over(panel, "Scroll", 14, 20, 26, 14));

    /// <summary>A scroll view whose content grows with its children, with a scroll bar right of it.</summary>
    public static RectTransform ScrollWindow(RectTransform window)
    {
        Show(window, "", isTarget: true).Color = Color.Clear;
        window.Object.Add<Mask>();
        RectTransform content = Place(window, "Rows", Align.UpperLeft, 0, 0, 0, 0);
        content.AnchorMax = new Vector2(1, 1);
        content.Object.Add<FitContent>();
        var view = window.Object.Add<ScrollView>();
        view.Content = content;
        view.Bar = ScrollTrack(window);
        return content;
    }

    /// <summary>A full-height panel with a list of choices.</summary>
    public static RectTransform MakeMenu(Transform root, string name, Align side, float width)
    {
        RectTransform panel = Place(root, name, side, side == Align.Left ? 12 : -12, 0, width, -24);
        panel.AnchorMin = panel.AnchorMin with { Y = 0 };
        panel.AnchorMax = panel.AnchorMax with { Y = 1 };
        Show(panel, "Panel", isTarget: true);
        RectTransform rows = Scroll(panel);
        rows.Object.Add<Column>().Spacing = 4;
        return rows;
    }

    public static void AddChoice(RectTransform menu, string text, Action clicked)
    {
        RectTransform row = Place(menu, text, Align.UpperLeft, 0, 0, 0, 36);
        MakeButton(row, "Field", clicked);
        Write(Over(row, "Text", 12, 0, 8), text, "Strong", 13).Fit = true;
    }

    /// <summary>A sibling of the window, because the window masks its children.</summary>
    private static ScrollBar ScrollTrack(RectTransform window)
    {
        const float WIDTH = 18;
        RectTransform track = Over((RectTransform)window.Parent!, "Track");
        track.AnchorMin = window.AnchorMin with { X = window.AnchorMax.X };
        track.AnchorMax = window.AnchorMax;
        track.OffsetMin = window.OffsetMin with { X = window.OffsetMax.X };
        track.OffsetMax = window.OffsetMax + new Vector2(WIDTH, 0);
        Show(track, "", isTarget: true).Color = Color.Clear;
        var bar = track.Object.Add<ScrollBar>();
        bar.Thumb = Place(track, "Thumb", Align.Center, 0, 0, 6, 0);
        Show(bar.Thumb, "ScrollBar");
        return bar;
    }
}
