/*
 * Draws the fact sheet of one entry from top to bottom: head, steppers, then a scrolling list of
 * figure groups. Show clamps the step, asks the chapter for the sheet and builds the content anew.
 * A stepper button stores the new step or rank and calls Show again, so m_Step, m_Rank and m_Entry
 * are the state that each drawing starts from. Vertical offsets are negative, counted down from
 * the panel's top.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Shows the selected entry, with buttons that step through its levels and ranks.</summary>
internal sealed class SheetPanel
{
    /// <summary>
    /// LINE is the width of the text and INDENT the space left of a figure's name, where its icon
    /// goes.
    /// </summary>
    private const float EDGE = 18, LINE = 400, INDENT = 42;

    private static readonly Color s_Gain = Color.Parse("3CE6C6");

    private readonly RectTransform m_Panel;
    private readonly Chapter m_Chapter;
    /// <summary>
    /// Remembered for the stepper buttons, which show the same entry again.
    /// </summary>
    private Entry? m_Entry;
    private SceneObject? m_Content;
    private int m_Step;
    private int m_Rank;

    /// <param name="before">A previous panel of the same chapter, whose level is kept.</param>
    public SheetPanel(RectTransform panel, Chapter chapter, SheetPanel? before)
    {
        m_Panel = panel;
        m_Chapter = chapter;
        (m_Step, m_Rank) = before?.m_Chapter == chapter ? (before.m_Step, before.m_Rank) : (chapter.FirstStep, 0);
        Kit.ShowPanel(panel);
    }

    public void Show(Entry entry)
    {
        m_Entry = entry;
        // The last valid step, inclusive: first step 0 with 120 steps gives 119.
        int last = m_Chapter.FirstStep + m_Chapter.CountSteps(entry) - 1;
        // The step carries over from the entry shown before, which may have had more levels: 12
        // becomes 10 if this one ends there. CountSteps must be at least 1, as Clamp throws when
        // the maximum is below the minimum.
        m_Step = Math.Clamp(m_Step, m_Chapter.FirstStep, last);
        World.DestroyNow(m_Content);
        RectTransform content = Kit.Over(m_Panel, "Content");
        m_Content = content.Object;
        FactSheet sheet = m_Chapter.Read(entry, m_Step, m_Rank);
        float top = AddHead(content, entry, sheet);
        AddStepper(content, top, EDGE, LocUtil.Localize(m_Chapter.StepName), m_Step, m_Chapter.FirstStep, last, step => m_Step = step);
        // Begins 210 further right: 190 for the first stepper and a gap of 20. Both together end
        // at EDGE + LINE.
        if (m_Chapter.HighestRank > 0)
            AddStepper(content, top, EDGE + 210, LocUtil.Localize("Text_ENUM_Rank"), m_Rank, 0, m_Chapter.HighestRank, rank => m_Rank = rank);

        // The list starts 52 below the steppers' top, which is their height of 44 and a gap of 8.
        // A top of -120 thus becomes an inset of 172.
        Column list = Kit.Scroll(Kit.Over(content, "List", 4, 0, 0, -top + 52)).Object.Add<Column>();
        list.Spacing = 2;
        foreach (FigureGroup group in sheet.Groups.Where(static group => group.Figures.Count > 0))
            AddGroup(list.Transform, group);
    }

    /// <returns>The offset at which the remaining content starts.</returns>
    private static float AddHead(RectTransform content, Entry entry, FactSheet sheet)
    {
        Text title = Kit.Write(Kit.Place(content, "Name", Align.UpperLeft, EDGE, -14, LINE, 36), entry.Name, "Heading", 28);
        title.Fit = true;
        float top = -52;
        // Rarity and kind may both be missing; empty words are filtered out so that no separator
        // is left dangling.
        string kind = string.Join(
            " · ", new[] { entry.Rarity is { } rarity ? LocUtil.LocalizeEnum(rarity) : "", sheet.Kind }.Where(static word => word.Length > 0));
        if (kind.Length > 0)
        {
            // Room for the rarity mark, 12 wide, and a gap of 8.
            float indent = entry.Rarity == null ? 0 : 20;
            if (indent > 0)
                Kit.Show(Kit.Place(content, "Mark", Align.UpperLeft, EDGE, top - 5, 12, 12), "Mark_" + entry.Rarity);
            Kit.Write(Kit.Place(content, "Kind", Align.UpperLeft, EDGE + indent, top, LINE - indent, 22), kind, "Strong", 15, Skin.Inks.Accent);
            top -= 26;
        }

        Text text = Kit.Write(Kit.Place(content, "Text", Align.UpperLeft, EDGE, top, LINE, 0), sheet.Text, "Body", 15, Skin.Inks.Muted, Align.UpperLeft);
        text.Wrap = true;
        // The height isn't known until the text is wrapped to LINE, so the text is placed with
        // none and resized here. What follows moves down by it.
        float height = text.PreferredHeightFor(LINE);
        ((RectTransform)text.Transform).SizeDelta = new Vector2(LINE, height);
        return top - height - 8;
    }

    /// <summary>
    /// The set callback just stores the value; the redraw comes from the button's handler.
    /// </summary>
    private void AddStepper(RectTransform content, float top, float left, string name, int value, int first, int last, Action<int> set)
    {
        const float SIZE = 44;
        RectTransform place = Kit.Place(content, name, Align.UpperLeft, left, top, 190, SIZE);
        Step(Align.Left, "Icon_Back", value - 1);
        Step(Align.Right, "Icon_Next", value + 1);
        Kit.Write(Kit.Place(place, "Name", Align.Upper, 0, 0, 96, 18), name, "Strong", 14, Skin.Inks.Muted, Align.Center).Fit = true;
        Kit.Write(Kit.Place(place, "Value", Align.Lower, 0, -2, 96, 28), $"{value}", "Number", 24, null, Align.Center);

        void Step(Align side, string icon, int to)
        {
            RectTransform button = Kit.Place(place, icon, side, 0, 0, SIZE, SIZE);
            // A button is disabled if its target lies outside first to last. At value 1 of 1 to
            // 10, the back button leads to 0 and is disabled, while the next one leads to 2.
            Kit.MakeButton(button, "Secondary", () =>
            {
                set(to);
                Show(m_Entry!);
            }).Interactable = to >= first && to <= last;
            Kit.Show(Kit.Place(button, "Icon", Align.Center, 0, 3, 22, 22), icon);
        }
    }

    private static void AddGroup(Transform list, FigureGroup group)
    {
        if (group.Title.Length > 0)
        {
            RectTransform head = Kit.Place(list, "Heading", Align.UpperLeft, 0, 0, 0, 40);
            Kit.Write(Kit.Over(head, "Title", 4, 2, 0, 10), group.Title, "Heading", 18, Skin.Inks.Accent);
        }

        foreach (Figure figure in group.Figures)
            AddLine(list, figure);
    }

    private static void AddLine(Transform list, Figure figure)
    {
        const float HEIGHT = 38, GAIN = 70;
        RectTransform line = Kit.Place(list, figure.Name, Align.UpperLeft, 0, 0, 0, HEIGHT);
        Kit.Show(line, "Field");
        Kit.Show(Kit.Place(line, "Icon", Align.UpperLeft, 10, -7, 24, 24), figure.Icon);
        // A value takes no room if empty, 90 beside a note without a gain, and 150 otherwise. The
        // name gets the rest: 248 in the second case, 118 if there is also a gain.
        float value = figure.Value.Length == 0 ? 0
            : figure.Note.Length > 0 && figure.Gain.Length == 0 ? 90
            : 150;
        float gain = figure.Gain.Length == 0 ? 0 : GAIN;
        Kit.Write(Kit.Place(line, "Name", Align.UpperLeft, INDENT, 0, LINE - INDENT - value - gain - 20, HEIGHT), figure.Name, "Strong", 15).Fit = true;
        // Shifted left by the gain's width, so that the two stand side by side.
        Kit.Write(Kit.Place(line, "Value", Align.UpperRight, -10 - gain, 0, value, HEIGHT), figure.Value, "Number", 18, null, Align.Right).Fit = true;
        Kit.Write(Kit.Place(line, "Gain", Align.UpperRight, -10, 0, gain, HEIGHT), figure.Gain, "Number", 16, s_Gain, Align.Right).Fit = true;
        if (figure.Note.Length == 0)
            return;
        Text note = Kit.Write(
            Kit.Place(line, "Note", Align.UpperLeft, INDENT, -HEIGHT + 6, LINE - INDENT - 12, 0), figure.Note, "Body", 14, Skin.Inks.Muted, Align.UpperLeft);
        note.Wrap = true;
        float height = note.PreferredHeightFor(LINE - INDENT - 12);
        ((RectTransform)note.Transform).SizeDelta = new Vector2(LINE - INDENT - 12, height);
        // The line grows by the note so that the column puts the next one below it. A note 40 high
        // starts at 32 and ends at 72, in a line of 80.
        line.SizeDelta = new Vector2(0, HEIGHT + height + 2);
    }
}
