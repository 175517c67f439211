/*
 * Press toggles the list through Open, which destroys the old rows and, when opening, copies the
 * template row for each option. Clicking a copy sets Value and closes the list again; EachFrame
 * also closes it on a press elsewhere or on the back input. AfterFrame writes the selected option
 * to the label.
 */
namespace Ironvale.Engine;

/// <summary>Lets the player select one option from a pop-up list.</summary>
public sealed class Dropdown : Control, IPointerClick
{
    private readonly List<SceneObject> m_Rows = [];
    private int m_Value;

    [Authored]
    public List<string> Options { get; private set; } = [];

    /// <summary>Shows the selected option.</summary>
    [Authored]
    public Text? Label { get; set; }

    /// <summary>The list with its frame; inactive while closed.</summary>
    [Authored]
    public SceneObject? List { get; set; }

    /// <summary>A button with a label inside the list, copied for each option.</summary>
    [Authored]
    public Button? Row { get; set; }

    /// <summary>Index of the selected option.</summary>
    [Authored]
    public int Value
    {
        get => m_Value;
        set
        {
            // Clamps to the options present now, so they must be filled in first: with three
            // options 7 becomes 2, and with none every value becomes 0.
            value = Math.Clamp(value, 0, Math.Max(Options.Count - 1, 0));
            if (m_Value == value)
                return;
            m_Value = value;
            Changed.Raise(value);
        }
    }

    /// <summary>Also raised when code sets the value.</summary>
    [Authored]
    public UiEvent<int> Changed { get; private set; } = new();

    public bool IsOpen => List is { Active: true };

    /// <summary>
    /// Needs List to be set. The dropdown itself counts too; otherwise a press on it would close
    /// the list and the click that follows would open it again.
    /// </summary>
    private bool IsUnderPointer =>
        PointerEvents.Find(Pointer.Position)?.Transform is { } place && (place.IsBelow(List!.Transform) || place.IsBelow(Transform));

    public override void Press()
    {
        if (IsUsable && List.Exists())
            Open(!List.Active);
    }

    public void PointerClick(PointerEvent pointer) => Press();

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        Open(false);
    }

    protected internal override void EachFrame()
    {
        base.EachFrame();
        if (IsOpen && ((Pointer.Down && !IsUnderPointer) || Keys.ConsumeBack()))
            Open(false);
    }

    protected internal override void AfterFrame()
    {
        if (Label.Exists() && m_Value < Options.Count)
            Label.Value = Options[m_Value];
    }

    private void Open(bool open)
    {
        if (!List.Exists() || !Row.Exists())
            return;
        List.Active = open;
        Row.Object.Active = false;
        // Rows are rebuilt at each opening, so changed options show up the next time; when
        // closing, the loop below adds none.
        foreach (SceneObject row in m_Rows)
            World.Destroy(row);
        m_Rows.Clear();
        for (int i = 0; open && i < Options.Count; i++)
            AddRow(i);
    }

    private void AddRow(int option)
    {
        Button row = World.Copy(Row!, Row!.Transform.Parent);
        row.Object.Active = true;
        if (row.Object.GetBelow<Text>() is { } text)
            text.Value = Options[option];
        row.Clicked.Add(() =>
        {
            Value = option;
            Open(false);
        });
        m_Rows.Add(row.Object);
    }
}
