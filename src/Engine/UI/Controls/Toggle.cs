/*
 * Keeps an on/off state and a mark object that is active only while the state is on. A click runs
 * through Press to the Value setter, which updates the mark before raising Changed, so listeners
 * find the two in step.
 */
namespace Ironvale.Engine;

/// <summary>A control that switches between on and off.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private bool m_Value;
    private SceneObject? m_Mark;

    [Authored]
    public bool Value
    {
        get => m_Value;
        set
        {
            if (m_Value == value)
                return;
            m_Value = value;
            ShowMark();
            Changed.Raise(value);
        }
    }

    /// <summary>Shown only while it is on.</summary>
    [Authored]
    public SceneObject? Mark
    {
        get => m_Mark;
        set
        {
            m_Mark = value;
            ShowMark();
        }
    }

    /// <summary>Also raised when code sets the value.</summary>
    [Authored]
    public UiEvent<bool> Changed { get; private set; } = new();

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        // The Value setter returns early when nothing changes, so a mark that starts out of step
        // is corrected here.
        ShowMark();
    }

    public override void Press()
    {
        // Guards presses only; code can still set Value on an unusable toggle.
        if (IsUsable)
            Value = !Value;
    }

    public void PointerClick(PointerEvent pointer) => Press();

    private void ShowMark()
    {
        if (m_Mark.Exists())
            m_Mark.Active = m_Value;
    }
}
