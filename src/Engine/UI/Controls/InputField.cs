/*
 * Edits a string through a caret and an anchor, the two ends of the selection. Keys and pointer
 * either move these indices through MoveCaret or change the text through Insert, which replaces
 * the selection; typing, pasting, cutting and deleting all use it. Insert and the Value setter end
 * in Set, which applies the limit and raises Changed. AfterFrame copies the text to the label
 * before ShowCaret measures it to place the marks and scroll.
 */
using System.Globalization;
using System.Text;

namespace Ironvale.Engine;

/// <summary>
/// A text input with caret, selection and clipboard support; Enter submits. The label is inside a masked viewport and scrolls when the text
/// is too long.
/// </summary>
public sealed class InputField : Control, IPointerDrag, IPointerDragStart, IPointerClick
{
    private const float BLINK = 1.06f, CARET_WIDTH = 2;

    private string m_Value = "";
    /// <summary>
    /// Caret and anchor are UTF-16 indices from 0 to the length of the value; when they are equal,
    /// nothing is selected.
    /// </summary>
    private int m_Caret;
    private int m_Anchor;
    private double m_CaretSince;
    private Image? m_CaretMark;
    private Image? m_SelectionMark;

    [Authored]
    public Text? Label { get; set; }

    /// <summary>Shown while the text is empty.</summary>
    [Authored]
    public SceneObject? Placeholder { get; set; }

    /// <summary>The maximum length; 0 for no limit.</summary>
    [Authored]
    public int Limit { get; set; }

    [Authored]
    public Color CaretColor { get; set; } = Color.White;

    [Authored]
    public Color SelectionColor { get; set; } = Color.Parse("4F8FD699");

    /// <summary>Filters each typed character, given the current text and the position. Return '\0' to reject it.</summary>
    public Func<string, int, char, char>? Filter { get; set; }

    [Authored]
    public string Value
    {
        get => m_Value;
        // Goes past the filter but not the limit. MoveCaret clamps the huge index, which puts the
        // caret at the end and drops the selection.
        set => Set(value ?? "", int.MaxValue);
    }

    /// <summary>Raised synchronously when the text changes, including from code.</summary>
    [Authored]
    public UiEvent<string> Changed { get; private set; } = new();

    /// <summary>Raised when Enter is pressed.</summary>
    [Authored]
    public UiEvent<string> Submitted { get; private set; } = new();

    public bool IsFocused => Focus.Current == this;

    private int First => Math.Min(m_Caret, m_Anchor);

    private int Last => Math.Max(m_Caret, m_Anchor);

    public override void Press()
    {
        if (IsUsable)
            Focus.Current = this;
    }

    public override void PointerDown(PointerEvent pointer)
    {
        base.PointerDown(pointer);
        Press();
        // Comes after Press, because receiving the focus sends the caret to the end.
        MoveCaret(IndexAt(pointer), Keys.Held(Key.Shift));
    }

    public void PointerClick(PointerEvent pointer) => Press();

    public void PointerDragStart(PointerEvent pointer)
    {
    }

    public void PointerDrag(PointerEvent pointer) => MoveCaret(IndexAt(pointer), keepsAnchor: true);

    protected internal override void WhenFocused()
    {
        m_CaretSince = Time.RealNow;
        MoveCaret(m_Value.Length, keepsAnchor: false);
    }

    protected internal override void WhenFocusLost() => m_Anchor = m_Caret;

    protected internal override void AfterFrame()
    {
        if (Label.Exists())
            Label.Value = m_Value;
        if (Placeholder.Exists())
            Placeholder.Active = m_Value.Length == 0;
        ShowCaret();
    }

    protected internal override bool HandleKeys()
    {
        if (!IsUsable)
            return false;
        if (Keys.Held(Key.Control))
            FollowShortcuts();
        else if (Keys.Typed.Length > 0)
            Insert(Keys.Typed);
        FollowCaretKeys();
        if (Keys.Pressed(Key.Backspace))
            Remove(before: true);
        if (Keys.Pressed(Key.Delete))
            Remove(before: false);
        // Comes after the edits, so that the submitted text includes this frame's typing.
        if (Keys.Down(Key.Enter))
            Submitted.Raise(m_Value);
        return !Keys.Pressed(Key.Up) && !Keys.Pressed(Key.Down);
    }

    private void FollowShortcuts()
    {
        if (Keys.Pressed(Key.A))
        {
            m_Anchor = 0;
            m_Caret = m_Value.Length;
        }
        // The copy comes before the cut below, and an empty selection leaves the clipboard as it
        // is.
        if ((Keys.Pressed(Key.C) || Keys.Pressed(Key.X)) && First < Last)
            Clipboard.Text = m_Value[First..Last];
        if (Keys.Pressed(Key.X))
            Insert("");
        // Pass would drop line breaks as control characters; spaces keep the words apart.
        if (Keys.Pressed(Key.V))
            Insert(Clipboard.Text.ReplaceLineEndings(" "));
    }

    private void FollowCaretKeys()
    {
        bool isSelecting = Keys.Held(Key.Shift);
        // Without Shift, a selection collapses to one end instead of the caret taking a step: with
        // 2 to 5 selected, Left goes to 2 and Right to 5.
        if (Keys.Pressed(Key.Left))
            MoveCaret(First < Last && !isSelecting ? First : Before(m_Caret), isSelecting);
        if (Keys.Pressed(Key.Right))
            MoveCaret(First < Last && !isSelecting ? Last : After(m_Caret), isSelecting);
        if (Keys.Pressed(Key.Home))
            MoveCaret(0, isSelecting);
        if (Keys.Pressed(Key.End))
            MoveCaret(m_Value.Length, isSelecting);
    }

    /// <summary>A character made of several code points is skipped and deleted as a unit.</summary>
    private int Before(int index) => StringInfo.ParseCombiningCharacters(m_Value).LastOrDefault(start => start < index);

    private int After(int index) => StringInfo.ParseCombiningCharacters(m_Value).FirstOrDefault(start => start > index, m_Value.Length);

    private void MoveCaret(int index, bool keepsAnchor)
    {
        // Moves an index inside a character forward to its end, by finding the first start at or
        // beyond the index. With starts at 0 and 2, index 1 becomes 2, while 0 and 2 stay.
        m_Caret = After(Math.Clamp(index, 0, m_Value.Length) - 1);
        if (!keepsAnchor)
            m_Anchor = m_Caret;
        m_CaretSince = Time.RealNow;
    }

    /// <summary>Replaces the selection with the given text.</summary>
    private void Insert(string letters)
    {
        string rest = m_Value.Remove(First, Last - First), accepted = "";
        int at = First;
        foreach (Rune letter in letters.EnumerateRunes())
        {
            // The filter sees the text without the selection but with the letters accepted so far.
            // A letter that exceeds the limit is skipped, though a shorter one after it may still
            // fit.
            string taken = Pass(rest.Insert(at, accepted), at + accepted.Length, letter.ToString());
            if (Limit == 0 || rest.Length + accepted.Length + taken.Length <= Limit)
                accepted += taken;
        }

        Set(rest.Insert(at, accepted), at + accepted.Length);
    }

    /// <summary>Applies the filter to one text element, which is dropped entirely if any part is rejected.</summary>
    private string Pass(string text, int at, string letter)
    {
        string taken = Filter == null ? letter : string.Concat(letter.Select((part, i) => Filter(text, at + i, part)));
        // The '\0' of a rejected part is itself a control character, so this one test drops
        // rejected letters as well as tabs.
        return taken.Any(char.IsControl) ? "" : taken;
    }

    private void Remove(bool before)
    {
        // Selects the neighbouring character, so that Insert deletes it. At the ends of the text
        // the selection stays empty and nothing changes.
        if (First == Last)
            m_Anchor = before ? Before(m_Caret) : After(m_Caret);
        Insert("");
    }

    private void Set(string value, int caret)
    {
        // Doesn't cut a surrogate pair in half: with a limit of 5 and a pair at 4 and 5, only 4
        // units remain.
        if (Limit > 0 && value.Length > Limit)
            value = value[..(char.IsHighSurrogate(value[Limit - 1]) ? Limit - 1 : Limit)];
        bool isNew = value != m_Value;
        // The value is set first, since MoveCaret clamps to its length; Changed comes last, so
        // that handlers find text and caret in step.
        m_Value = value;
        MoveCaret(caret, keepsAnchor: false);
        if (isNew)
            Changed.Raise(value);
    }

    private int IndexAt(PointerEvent pointer) =>
        Label.Exists() && Label.Rect.ToLocal(pointer.Position) is { } point ? Label.IndexAt(point) : m_Value.Length;

    private void ShowCaret()
    {
        if (!Label.Exists())
            return;
        bool isFocused = IsFocused;
        // Both marks are made together at the first focus, so a caret mark implies a selection
        // mark. They take their colours only here.
        if (isFocused && m_CaretMark == null)
        {
            m_SelectionMark = MakeMark("Selection", SelectionColor);
            m_CaretMark = MakeMark("Caret", CaretColor);
        }

        if (m_CaretMark == null)
            return;
        Rect caret = Label.CaretAt(m_Caret), anchor = Label.CaretAt(m_Anchor);
        m_CaretMark.Object.Active = isFocused && (Time.RealNow - m_CaretSince) % BLINK < BLINK / 2;
        Lay(m_CaretMark, caret.X - CARET_WIDTH / 2, CARET_WIDTH, caret);
        m_SelectionMark!.Object.Active = isFocused && m_Caret != m_Anchor;
        Lay(m_SelectionMark, MathF.Min(caret.X, anchor.X), MathF.Abs(caret.X - anchor.X), caret);
        // Without focus, the label scrolls back to its beginning.
        KeepInView(isFocused ? caret.X : Label.Rect.Rect.X);
    }

    private Image MakeMark(string name, Color color)
    {
        SceneObject mark = World.CreateRect(name, Label!.Transform);
        var image = mark.Add<Image>();
        image.Color = color;
        image.TouchTarget = false;
        return image;
    }

    private static void Lay(Image mark, float x, float width, Rect line)
    {
        mark.Rect.SizeDelta = new Vector2(width, line.Height);
        mark.Rect.LocalPosition = new Vector3(x + width / 2, line.Y + line.Height / 2, 0);
    }

    /// <summary>Scrolls the label to keep the caret visible, without leaving empty space while text is hidden.</summary>
    private void KeepInView(float caret)
    {
        if (Label!.Rect.Parent is not RectTransform window)
            return;
        RectTransform label = Label.Rect;
        float at = label.LocalPosition.X + caret, left = window.Rect.X + CARET_WIDTH, right = window.Rect.Right - CARET_WIDTH;
        float begin = label.LocalPosition.X + label.Rect.X, end = label.LocalPosition.X + Label.CaretAt(m_Value.Length).X;
        // A caret past the right edge pulls the text left. Otherwise the text moves right, to
        // uncover the caret or to fill the space after its end, but for the latter no further than
        // its hidden beginning: with edges 2 and 198, text from -50 to 150 and the caret in view,
        // it moves min(48, 52) = 48.
        float way = at > right ? right - at : MathF.Max(MathF.Max(left - at, 0), MathF.Min(right - end, left - begin));
        if (way != 0)
            label.LocalPosition += new Vector3(way, 0, 0);
    }
}
