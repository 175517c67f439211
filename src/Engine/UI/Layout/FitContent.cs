namespace Ironvale.Engine;

/// <summary>Resizes its rectangle to the preferred size of the text, row or grid on the same object.</summary>
public sealed class FitContent : Behaviour, IUiComponent
{
    private bool m_Horizontal;
    private bool m_Vertical = true;
    private bool m_FillParent;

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

    /// <summary>Never gets smaller than the parent, so that a row shorter than its scroll view can be centred in it.</summary>
    [Authored]
    public bool FillParent
    {
        get => m_FillParent;
        set => Change(ref m_FillParent, value);
    }

    protected internal override void WhenEnabled() => LayoutPass.Mark((RectTransform)Transform);

    internal void Arrange(Axis axis)
    {
        if (!(axis == Axis.Horizontal ? m_Horizontal : m_Vertical))
            return;
        var rect = (RectTransform)Transform;
        float least = m_FillParent && rect.Parent is RectTransform parent ? LayoutSize.Along(parent.Size, axis) : 0;
        rect.SetSize(axis, MathF.Max(LayoutSize.Of(rect, axis).Preferred, least));
    }

    private void Change(ref bool field, bool value)
    {
        field = value;
        if (Object != null)
            LayoutPass.Mark((RectTransform)Transform);
    }
}
