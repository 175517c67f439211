namespace Ironvale.Game.UI;

/// <summary>Keeps a panel beside its parent, on the right if there is room, and clear of the HUD at the edges.</summary>
public sealed class SidePanel : Behaviour
{
    /// <summary>Distances in canvas units.</summary>
    [Authored] private float m_Gap = 84, m_Top = 112, m_Bottom = 120, m_Right = 116;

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
    }
}
