/*
 * Builds a settings panel with working controls on the left, and beside it bars, resource plates,
 * a toast, a tooltip and image effects as samples. Each control is put together by hand: its
 * plates and texts are placed first, then the behaviour is added and given those parts. The slider
 * has to be made before the bars, because the first bar follows it. Positions are fixed numbers,
 * relative to the page or to the plate that holds the part, with negative y leading down from an
 * upper edge.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Input controls, and the plates around them.</summary>
internal sealed class ControlPage : IWidgetPage
{
    public string Title => "Controls";

    public void Fill(RectTransform page)
    {
        // Parent of all the settings, so the y that each helper takes is measured from this
        // panel's top edge.
        RectTransform left = Kit.Place(page, "Values", Align.UpperLeft, 0, 0, 400, 400);
        Kit.ShowPanel(left);
        Kit.Write(Kit.Place(left, "Title", Align.UpperLeft, 24, -20, 340, 30), "Settings", "Heading", 24);
        AddToggle(left, "Music", -66, on: true);
        AddToggle(left, "Less motion", -106, on: false);
        Slider slider = AddSlider(left, -156);
        AddField(left, -206);
        AddDropdown(left, -264);
        AddBars(page, slider);
        AddResources(page);
        AddToast(page);
        AddTooltip(page);
        AddEffects(page);
    }

    private static void AddToast(RectTransform page)
    {
        // Only a picture of a toast: nothing shows, hides or times it.
        RectTransform toast = Kit.Place(page, "Toast", Align.UpperLeft, 430, -280, 380, 76);
        Kit.Show(toast, "PanelReady");
        Kit.Show(Kit.Place(toast, "Icon", Align.Left, 18, 2, 40, 40), "Icon_Missions");
        Kit.Write(Kit.Place(toast, "Title", Align.UpperLeft, 72, -12, 200, 26), "Mission complete", "Heading", 18, Color.Parse("3CE6C6"));
        Kit.Write(Kit.Place(toast, "Text", Align.UpperLeft, 72, -38, 200, 24), "Win 3 battles", "Strong", 15);
        // The amount takes up 18 + 42 = 60 from the right edge, so the coin at 64 keeps a gap of
        // 4.
        Kit.Show(Kit.Place(toast, "Coin", Align.Right, -64, 2, 32, 32), "Icon_Credits");
        Kit.Write(Kit.Place(toast, "Amount", Align.Right, -18, 2, 42, 32), "900", "Number", 20, null, Align.Right);
    }

    private static void AddTooltip(RectTransform page)
    {
        RectTransform tip = Kit.Place(page, "Tip", Align.UpperLeft, 830, -280, 312, 150);
        // The point is 12 high and raised by 10, so it overlaps the plate's top edge by 2.
        Kit.Show(Kit.Place(tip, "Point", Align.Upper, 60, 10, 22, 12), "TooltipPoint");
        Kit.Show(tip, "Tooltip");
        Kit.Show(Kit.Place(tip, "Icon", Align.UpperLeft, 18, -14, 30, 30), "Icon_Metal");
        Kit.Write(Kit.Place(tip, "Title", Align.UpperLeft, 58, -14, 140, 30), "Metal", "Heading", 20);
        Kit.Write(Kit.Place(tip, "Full", Align.UpperRight, -18, -14, 80, 30), "Full", "Number", 17, Color.Parse("FFCB45"), Align.Right);
        Kit.Write(Kit.Place(tip, "Text", Align.UpperLeft, 18, -50, 280, 24), "Dry boots, spell charges, new land.", "Body", 15, Skin.Inks.Muted);
        Kit.Write(Kit.Place(tip, "Name", Align.UpperLeft, 18, -80, 160, 24), "Production", "Strong", 15);
        Kit.Write(Kit.Place(tip, "Value", Align.UpperRight, -18, -80, 100, 24), "3 600/h", "Number", 18, null, Align.Right);
    }

    /// <summary>A masked image, a greyscale one, and one with a sheen.</summary>
    private static void AddEffects(RectTransform page)
    {
        RectTransform mask = Kit.Place(page, "Shape", Align.UpperLeft, 430, -376, 90, 90);
        Kit.Show(mask, "Mask");
        // The mask's own sprite only lends its outline to cut the children; it is not drawn
        // itself.
        var shape = mask.Object.Add<Mask>();
        shape.TakesShape = true;
        shape.ShowsImage = false;
        // Negative margins make the picture 20 larger than the mask on each side, 130 against 90,
        // so that there is something to cut off.
        Kit.Show(Kit.Over(mask, "Picture", -20, -20, -20, -20), "Background").Color = Color.Parse("FFB56B");
        Kit.Show(Kit.Over(mask, "Icon", -8, -8, -8, -8), "Icon_CrestBrask");
        Kit.Show(Kit.Place(page, "Grey", Align.UpperLeft, 540, -376, 90, 90), "Icon_CrateGold").SharedMaterial = new Material("UI/Grayscale");
        RectTransform button = Kit.Place(page, "Gleam", Align.UpperLeft, 650, -392, 160, 56);
        Image gleam = Kit.Show(button, "Ready", isTarget: true);
        // This image gets its own material, and the sheen's position is set just once, so it
        // stands still at .35.
        gleam.Material = new Material("UI/Sheen");
        gleam.Material.SetFloat("_Position", .35f);
        Kit.Label(button, "Collect", Color.Parse("04241F"));
    }

    private static void AddToggle(RectTransform panel, string name, float y, bool on)
    {
        RectTransform line = Kit.Place(panel, name, Align.UpperLeft, 24, y, 340, 36);
        // The clear image is there to be touched, so that a click on the name or the space beside
        // it counts as well as one on the box.
        Kit.Show(line, "").Color = Color.Clear;
        line.Object.Get<Image>()!.TouchTarget = true;
        RectTransform box = Kit.Place(line, "Box", Align.Left, 0, 0, 32, 32);
        Image face = Kit.Show(box, "Check");
        RectTransform mark = Kit.Place(box, "Mark", Align.Center, 0, 0, 26, 26);
        Kit.Show(mark, "Icon_Accept");
        Kit.Write(Kit.Over(line, "Name", 46), name, "Body", 16);
        var toggle = line.Object.Add<Toggle>();
        toggle.Face = face;
        toggle.Depth = 0;
        toggle.Mark = mark.Object;
        // Set last, once the face and the mark that show the value are assigned.
        toggle.Value = on;
    }

    /// <summary>
    /// Returns the slider so that AddBars can listen to it.
    /// </summary>
    private static Slider AddSlider(RectTransform panel, float y)
    {
        RectTransform trough = Kit.Place(panel, "Volume", Align.UpperLeft, 24, y, 340, 16);
        Kit.Show(trough, "Bar", isTarget: true);
        // The fill lies 2.5 inside the trough on all sides, which leaves a rim of the trough
        // visible.
        RectTransform fill = Kit.Over(trough, "Fill", 2.5f, 2.5f, 2.5f, 2.5f);
        Kit.Show(fill, "BarFill").Color = Color.Parse("4F8FD6");
        RectTransform handle = Kit.Place(trough, "Handle", Align.Left, 0, 0, 32, 34);
        // With the pivot in the middle, the handle's centre rather than its left edge marks its
        // position.
        handle.Pivot = new Vector2(.5f);
        Kit.Show(handle, "Handle", isTarget: true);
        var slider = trough.Object.Add<Slider>();
        slider.Depth = 0;
        slider.Fill = fill;
        slider.Handle = handle;
        // Nothing listens yet, so this first value does not reach the bar that is tied to the
        // slider later.
        slider.Value = .4f;
        return slider;
    }

    private static void AddField(RectTransform panel, float y)
    {
        RectTransform field = Kit.Place(panel, "PlayerName", Align.UpperLeft, 24, y, 340, 44);
        Kit.Show(field, "Field", isTarget: true);
        // The window is 340 - 14 - 14 = 312 wide and masks its contents, so longer text is cut
        // there instead of running over the field's border.
        RectTransform window = Kit.Over(field, "Window", 14, 4, 14, 4);
        window.Object.Add<Mask>();
        Text label = Kit.Write(Kit.Over(window, "Text"), "", "Body", 16);
        // Fills the same window as the typed text, so the hint stands exactly where the name will
        // appear.
        Text hint = Kit.Write(Kit.Over(window, "Hint"), "Your name", "Body", 16, Skin.Inks.Muted.WithAlpha(.7f));
        var input = field.Object.Add<InputField>();
        input.Depth = 0;
        input.Label = label;
        input.Placeholder = hint.Object;
        input.Limit = 40;
    }

    private static void AddDropdown(RectTransform panel, float y)
    {
        RectTransform box = Kit.Place(panel, "Language", Align.UpperLeft, 24, y, 340, 52);
        Kit.Show(box, "Secondary", isTarget: true);
        // The right margin of 40 keeps a long choice clear of the arrow, which reaches 26 + 11 =
        // 37 in from the edge.
        Text label = Kit.Write(Kit.Over(box, "Chosen", 16, 12, 40, 4), "", "Strong", 16);
        RectTransform arrow = Kit.Place(box, "Arrow", Align.Right, -26, 4, 22, 22);
        // The arrow is rotated next; a pivot on its edge would swing it out of place instead of
        // turning it on the spot.
        arrow.Pivot = new Vector2(.5f);
        Kit.Show(arrow, "Icon_Next").Transform.LocalEuler = new Vector3(0, 0, 270);
        RectTransform list = Kit.Place(box, "List", Align.LowerLeft, 0, -4, 340, 0);
        // A pivot at the top left lets the list hang from the box's lower edge and grow downwards.
        // Its height starts at 0 and is left to the column and FitContent.
        list.Pivot = new Vector2(0, 1);
        Kit.Show(list, "Tooltip", isTarget: true);
        var column = list.Object.Add<Column>();
        column.Padding = new Vector4(8, 12, 8, 8);
        list.Object.Add<FitContent>();
        // The one row made here; the dropdown receives it as its Row, to show the options with.
        RectTransform row = Kit.Place(list, "Row", Align.UpperLeft, 0, 0, 320, 32);
        Kit.MakeButton(row, "Tab").Depth = 0;
        Kit.Write(Kit.Over(row, "Text", 12), "", "Strong", 15);
        var dropdown = box.Object.Add<Dropdown>();
        dropdown.Options.AddRange(["English", "Deutsch", "日本語", "한국어", "中文"]);
        dropdown.Label = label;
        dropdown.Row = row.Object.Get<Button>();
        dropdown.List = list.Object;
        // The list starts closed, and is hidden only after its row has been built and handed over.
        list.Object.Active = false;
    }

    private static void AddBars(RectTransform page, Slider slider)
    {
        (string Color, float Height, float Value, string Text)[] bars =
            [("4F8FD6", 22, .35f, "7/20"), ("3CE6C6", 22, 1, "42/40"), ("58E08F", 16, .9f, ""), ("FFCB45", 16, .5f, ""), ("FF6A5C", 16, .15f, "")];
        // The bars are 36 apart from top to top, which leaves 14 below those that are 22 high and
        // 20 below those of 16.
        for (int i = 0; i < bars.Length; i++)
        {
            RectTransform trough = Kit.Place(page, "Bar" + i, Align.UpperLeft, 430, -10 - i * 36, 300, bars[i].Height);
            Kit.Show(trough, "Bar");
            RectTransform fill = Kit.Over(trough, "Fill", 2.5f, 2.5f, 2.5f, 2.5f);
            Kit.Show(fill, "BarFill").Color = Color.Parse(bars[i].Color);
            // Declared inside the loop, so the slider's listener keeps hold of the first bar and
            // not of a later one.
            var bar = trough.Object.Add<ProgressBar>();
            bar.Fill = fill;
            bar.Value = bars[i].Value;
            // The first bar shows its own .35, which agrees with 7/20, until the slider is moved.
            if (i == 0)
                slider.Changed.Add(value => bar.Value = value);
            // Bars with an empty text get no text object at all.
            if (bars[i].Text.Length == 0)
                continue;
            Text text = Kit.Write(Kit.Over(trough, "Text"), bars[i].Text, "Number", 16, Color.White, Align.Center);
            // The outline sets the white digits off from both the fill and the empty trough behind
            // them.
            text.Object.Add<TextOutline>().Width = 2;
        }
    }

    private static void AddResources(RectTransform page)
    {
        (string Icon, string Amount, float Share)[] stores = [("Icon_Credits", "48 250", .6f), ("Icon_Oil", "241 000", .8f), ("Icon_Metal", "285 000", 1)];
        for (int i = 0; i < stores.Length; i++)
        {
            // A step of 160 leaves 24 between plates that are 136 wide; the next icon sticks out
            // by 16, so 8 stay free.
            RectTransform plate = Kit.Place(page, "Store" + i, Align.UpperLeft, 450 + i * 160, -210, 136, 42);
            Kit.Show(plate, "Plate");
            Kit.Show(Kit.Place(plate, "Icon", Align.Left, -16, 0, 44, 44), stores[i].Icon);
            // A full store, here the third, has its amount and its line in the same highlight
            // colour.
            bool isFull = stores[i].Share >= 1;
            Color ink = isFull ? Color.Parse("FFCB45") : Skin.Inks.Text;
            // The icon reaches 44 - 16 = 28 into the plate, so the amount starts at 30.
            Kit.Write(Kit.Over(plate, "Amount", 30, 8, 12), stores[i].Amount, "Number", 21, ink, Align.Right);
            RectTransform line = Kit.Place(plate, "Line", Align.LowerRight, -12, 5, 92, 5);
            // A faint track of full length, over which the share is drawn.
            Kit.Show(line, "").Color = new Color(1, 1, 1, .18f);
            Image share = Kit.Show(Kit.Over(line, "Share"), "");
            // The image covers the whole track and Amount decides how much of it is drawn, so its
            // size need not be worked out.
            share.Kind = ImageKind.Filled;
            share.Amount = stores[i].Share;
            share.Color = isFull ? ink : Skin.Inks.Fill;
        }
    }
}
