namespace Ironvale.Game.UI;

/// <summary>Opens the tooltip of a button that only explains something as soon as the mouse rests on it.</summary>
public sealed class HoverTip : Behaviour, IPointerEnter, IPointerExit
{
    /// <summary>For how many seconds it has to rest.</summary>
    private const float DELAY = .4f;

    private Vector2 m_Place;
    private float m_Rest;
    private bool m_IsOver;

    /// <summary>False while a page has opened under a mouse that hasn't moved since, and after a click.</summary>
    private bool m_HasMoved;

    private bool m_IsOpen;

    public void PointerEnter(PointerEvent pointer)
    {
        m_IsOver = true;
        m_HasMoved = pointer.Delta != Vector2.Zero;
        m_Place = pointer.Position;
        m_Rest = 0;
    }

    public void PointerExit(PointerEvent pointer) => Leave();

    protected override void WhenDisabled() => Leave();

    protected override void EachFrame()
    {
        if (!m_IsOver || m_IsOpen)
            return;
        m_HasMoved = !Pointer.Held && (m_HasMoved || Pointer.Position != m_Place);
        m_Rest = Pointer.Position == m_Place ? m_Rest + Time.RealStep : 0;
        m_Place = Pointer.Position;
        if (!m_HasMoved || m_Rest < DELAY || Get<Button>() is not { IsUsable: true } button)
            return;
        m_IsOpen = true;
        button.Clicked.Raise();
    }

    private void Leave()
    {
        if (m_IsOpen)
            TooltipScreen.Get()?.CloseAllTooltips();
        m_IsOpen = m_IsOver = false;
    }
}
