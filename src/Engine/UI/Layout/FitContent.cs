namespace Ironvale.Engine;

/// <summary>Resizes its rectangle to the preferred size of the text, row or grid on the same object.</summary>
public sealed class FitContent : Behaviour, IUiComponent
{
    private bool m_Horizontal;
    private bool m_Vertical = true;

    [Authored]
    public bool Horizontal
    {
        get => m_Horizontal;
        set => Change(ref m_Horizontal, value);
    }

    [Authored]
    public bool Vertical
    {
        get => m_Vertical;
        set => Change(ref m_Vertical, value);
    }

    protected internal override void WhenEnabled() => LayoutPass.Mark((RectTransform)Transform);

    internal void Arrange(Axis axis)
    {
        if (axis == Axis.Horizontal ? m_Horizontal : m_Vertical)
            ((RectTransform)Transform).SetSize(axis, LayoutSize.Of((RectTransform)Transform, axis).Preferred);
    }

    private void Change(ref bool field, bool value)
    {
        field = value;
        if (Object != null)
            LayoutPass.Mark((RectTransform)Transform);
    }
}
