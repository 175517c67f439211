namespace Ironvale.Game.UI;

/// <summary>
/// Keeps a panel beside its parent, on the right if there is room, and clear of the HUD at the edges. While it slides fast with the camera, its
/// buttons ignore clicks: one of them may just have come under the pointer.
/// </summary>
public sealed class SidePanel : Behaviour
{
    /// <summary>
    /// The highest speed at which it takes clicks, in canvas units per second. The camera's last, slow second is no reason to ignore a click.
    /// </summary>
    private const float SLOW = 400;

    /// <summary>Distances in canvas units.</summary>
    [Authored] private float m_Gap = 84, m_Top = 112, m_Bottom = 120, m_Right = 116;

    private Vector2 m_Place;

    /// <summary>After the parent's anchor has moved.</summary>
    public override int Order => 310;

    protected override void AfterFrame()
    {
        var panel = (RectTransform)Transform;
        var anchor = (RectTransform)panel.Parent!;
        Vector2 room = ((RectTransform)anchor.Parent!).Size, point = anchor.AnchoredPosition, half = panel.Size / 2;
        float side = point.X + m_Gap + panel.Size.X + m_Right <= room.X ? 1 : -1;
        float y = MathF.Min(MathF.Max(point.Y, m_Bottom + half.Y), room.Y - m_Top - half.Y);
        panel.AnchoredPosition = new Vector2(side * (m_Gap + half.X), y - point.Y);
        Vector2 place = point + panel.AnchoredPosition;
        if (Vector2.Distance(place, m_Place) > SLOW * Time.RealStep)
            panel.Canvas?.SuspendInput();
        m_Place = place;
    }
}
