namespace Ironvale.Game.UI;

/// <summary>Keeps a panel beside its parent, on the right if there is room, and between the HUD's upper and lower rows.</summary>
public sealed class SidePanel : Behaviour
{
    private const float EDGE = 12;

    /// <summary>Distances in canvas units.</summary>
    [Authored] private float m_Gap = 84, m_Top = 112, m_Bottom = 120;

    /// <summary>After the parent's anchor has moved.</summary>
    public override int Order => 310;

    protected override void AfterFrame()
    {
        var panel = (RectTransform)Transform;
        var anchor = (RectTransform)panel.Parent!;
        Vector2 room = ((RectTransform)anchor.Parent!).Size, point = anchor.AnchoredPosition, half = panel.Size / 2;
        float side = point.X + m_Gap + panel.Size.X + EDGE <= room.X ? 1 : -1;
        float y = MathF.Min(MathF.Max(point.Y, m_Bottom + half.Y), room.Y - m_Top - half.Y);
        panel.AnchoredPosition = new Vector2(side * (m_Gap + half.X), y - point.Y);
    }
}
