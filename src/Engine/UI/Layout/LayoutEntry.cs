namespace Ironvale.Engine;

/// <summary>Says how much room an object gets from the layout above it, whatever it wants itself.</summary>
public sealed class LayoutEntry : Behaviour, IUiComponent
{
    private Vector2 m_Least = new(-1);
    private Vector2 m_Preferred = new(-1);
    private Vector2 m_Flexible;
    private bool m_Ignored;

    /// <summary>Negative numbers leave the choice to the object's content.</summary>
    [Authored]
    public Vector2 Least
    {
        get => m_Least;
        set => Change(ref m_Least, value);
    }

    /// <summary>Negative numbers leave the choice to the object's content.</summary>
    [Authored]
    public Vector2 Preferred
    {
        get => m_Preferred;
        set => Change(ref m_Preferred, value);
    }

    /// <summary>Share of the room that is left over.</summary>
    [Authored]
    public Vector2 Flexible
    {
        get => m_Flexible;
        set => Change(ref m_Flexible, value);
    }

    /// <summary>The layout above leaves the object alone.</summary>
    [Authored]
    public bool Ignored
    {
        get => m_Ignored;
        set => Change(ref m_Ignored, value);
    }

    protected internal override void WhenEnabled() => LayoutPass.Mark((RectTransform)Transform);

    protected internal override void WhenDisabled() => LayoutPass.Mark((RectTransform)Transform);

    private void Change<T>(ref T field, T value)
    {
        field = value;
        if (Object != null)
            LayoutPass.Mark((RectTransform)Transform);
    }
}
