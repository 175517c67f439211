namespace Ironvale.Engine;

/// <summary>Overrides the size that an object reports to its parent layout.</summary>
public sealed class LayoutEntry : Behaviour, IUiComponent
{
    private Vector2 m_Minimum = new(-1);
    private Vector2 m_Preferred = new(-1);
    private Vector2 m_Flexible;
    private bool m_Ignored;

    /// <summary>Negative values leave the choice to the object's content.</summary>
    [Authored]
    public Vector2 Minimum
    {
        get => m_Minimum;
        set => Change(ref m_Minimum, value);
    }

    /// <summary>Negative values leave the choice to the object's content.</summary>
    [Authored]
    public Vector2 Preferred
    {
        get => m_Preferred;
        set => Change(ref m_Preferred, value);
    }

    /// <summary>Its weight in distributing leftover space.</summary>
    [Authored]
    public Vector2 Flexible
    {
        get => m_Flexible;
        set => Change(ref m_Flexible, value);
    }

    /// <summary>Excludes the object from the parent layout.</summary>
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
