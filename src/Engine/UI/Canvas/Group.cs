namespace Ironvale.Engine;

/// <summary>Controls the opacity and input of its object and all descendants.</summary>
public sealed class Group : Behaviour, IUiComponent
{
    private float m_Alpha = 1;

    [Authored]
    public float Alpha
    {
        get => m_Alpha;
        set => m_Alpha = Maths.Clamp01(value);
    }

    /// <summary>False shows the controls as disabled.</summary>
    [Authored]
    public bool Interactable { get; set; } = true;

    /// <summary>False lets the pointer pass through to what is behind.</summary>
    [Authored]
    public bool BlocksTouches { get; set; } = true;

    protected internal override void WhenEnabled() => ((RectTransform)Transform).Group = this;

    protected internal override void WhenDisabled() => ((RectTransform)Transform).Group = null;
}
