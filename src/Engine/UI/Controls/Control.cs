namespace Ironvale.Engine;

/// <summary>
/// Base class of interactive controls. Its face image shows the state: a sprite "Button" may have the variants "Button_Hover",
/// "Button_Pressed" and "Button_Disabled". Pressed controls move down together with their labels.
/// </summary>
public abstract class Control : Behaviour, IUiComponent, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    internal const float DISABLED_ALPHA = .6f;

    private const float PRESS_SECONDS = .06f, RELEASE_SECONDS = .12f, HOVER_SECONDS = .09f;

    private Image? m_Face;
    private bool m_IsHovered;
    private bool m_IsHeld;
    private float m_Pressing;
    private float m_Hovering;

    /// <summary>The colour of labels on disabled controls.</summary>
    public static Color DisabledTextColor { get; set; } = Color.Parse("BCC6CC");

    [Authored]
    public bool Interactable { get; set; } = true;

    /// <summary>How far it moves down when pressed, in canvas units.</summary>
    [Authored]
    public float Depth { get; set; } = 4;

    /// <summary>If null, the image on the same object is used.</summary>
    [Authored]
    public Image? Face
    {
        get => m_Face ?? Get<Image>();
        set => m_Face = value;
    }

    /// <summary>Whether it and all groups above it are interactable.</summary>
    public bool IsUsable
    {
        get
        {
            if (!Interactable)
                return false;
            for (Transform? above = Transform; above != null; above = above.Parent)
            {
                if (above is RectTransform { Group.Interactable: false })
                    return false;
            }

            return true;
        }
    }

    /// <summary>Whether a click on its centre would reach it.</summary>
    public bool IsUncovered => PointerEvents.Find(Rect.ScreenRect.Center)?.Transform.IsBelow(Transform) == true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The current press offset of its content, in canvas units.</summary>
    internal float Sink => Depth * m_Pressing;

    protected internal override void WhenEnabled() => Rect.Control = this;

    protected internal override void WhenDisabled()
    {
        Rect.Control = null;
        m_IsHovered = m_IsHeld = false;
        m_Pressing = m_Hovering = 0;
    }

    /// <summary>Performs the click action.</summary>
    public abstract void Press();

    public virtual void PointerEnter(PointerEvent pointer) => m_IsHovered = true;

    public virtual void PointerExit(PointerEvent pointer) => m_IsHovered = false;

    public virtual void PointerDown(PointerEvent pointer) => m_IsHeld = IsUsable;

    public virtual void PointerUp(PointerEvent pointer) => m_IsHeld = false;

    protected internal override void EachFrame()
    {
        bool isPressed = m_IsHeld && m_IsHovered;
        m_Pressing = Maths.MoveTowards(m_Pressing, isPressed ? 1 : 0, Time.RealStep / (isPressed ? PRESS_SECONDS : RELEASE_SECONDS));
        m_Hovering = Maths.MoveTowards(m_Hovering, m_IsHovered && !isPressed ? 1 : 0, Time.RealStep / HOVER_SECONDS);
        ShowState();
    }

    /// <summary>Called when it receives the keyboard focus.</summary>
    protected internal virtual void WhenFocused()
    {
    }

    protected internal virtual void WhenFocusLost()
    {
    }

    /// <summary>Lets the focused control handle this frame's keys.</summary>
    /// <returns>False to leave them to <see cref="Focus"/>.</returns>
    protected internal virtual bool HandleKeys() => false;

    private void ShowState()
    {
        if (Face is not { Sprite: { } sprite } face)
            return;
        ControlSprites states = ControlSprites.Of(sprite);
        if (!IsUsable)
            face.Cover(states.Disabled, 1);
        else if (m_Pressing > 0)
            face.Cover(states.Pressed, m_Pressing >= .5f ? 1 : 0);
        else
            face.Cover(states.Hover, m_Hovering);
    }
}
