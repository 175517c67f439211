/*
 * Measures a group from its children's LayoutSize values and places those children along one fixed
 * axis. Minimum and Preferred share Sum, which adds sizes along that axis and takes the largest
 * across it. Arrange handles one axis per call and starts from the group's own current size, so
 * that size has to be settled before the children are placed.
 */
namespace Ironvale.Engine;

/// <summary>Lays out children along one axis. Leftover space goes to the flexible ones; a shortage is shared.</summary>
public abstract class LineGroup : LayoutGroup
{
    private readonly Axis m_Along;
    private bool m_Stretch = true;

    private protected LineGroup(Axis along) => m_Along = along;

    [Authored]
    public float Spacing
    {
        get => Gap.X;
        set => Gap = new Vector2(value);
    }

    /// <summary>Stretches children across the group; otherwise they keep their preferred size.</summary>
    [Authored]
    public bool Stretch
    {
        get => m_Stretch;
        set => Change(ref m_Stretch, value);
    }

    public override float Minimum(Axis axis) => Sum(axis, static needed => needed.Minimum);

    public override float Preferred(Axis axis) => Sum(axis, static needed => needed.Preferred);

    private float Sum(Axis axis, Func<LayoutSize, float> part)
    {
        float sum = 0, max = 0;
        List<RectTransform> members = Members();
        int count = members.Count;
        for (int i = 0; i < count; i++)
        {
            float size = part(LayoutSize.Of(members[i], axis));
            sum += size;
            max = MathF.Max(max, size);
        }

        // Three children have two gaps; an empty group has none and comes to its edges alone.
        return Edges(axis) + (axis == m_Along ? sum + MathF.Max(count - 1, 0) * Spacing : max);
    }

    internal override void Arrange(Axis axis)
    {
        float room = LayoutSize.Along(Rect.Size, axis) - Edges(axis);
        if (axis == m_Along)
            ArrangeAlong(axis, room);
        else
            ArrangeAcross(axis, room);
    }

    private void ArrangeAcross(Axis axis, float room)
    {
        foreach (RectTransform child in Members())
        {
            LayoutSize needed = LayoutSize.Of(child, axis);
            float size = needed.Preferred;
            // A child that only reports its current size has no minimum here: when the room drops
            // from 200 to 120, it shrinks to 120 instead of holding on to 200.
            if (m_Stretch || needed.Flexible > 0)
                size = MathF.Max(room, needed.IsCurrentSize ? 0 : needed.Minimum);
            Place(child, axis, (room - size) * Before(axis), size);
        }
    }

    private void ArrangeAlong(Axis axis, float room)
    {
        List<RectTransform> members = Members();
        Span<LayoutSize> sizes = members.Count <= 64 ? stackalloc LayoutSize[members.Count] : new LayoutSize[members.Count];
        float min = 0, preferred = 0, flexible = 0;
        for (int i = 0; i < sizes.Length; i++)
        {
            sizes[i] = LayoutSize.Of(members[i], axis);
            min += sizes[i].Minimum;
            preferred += sizes[i].Preferred;
            flexible += sizes[i].Flexible;
        }

        room -= MathF.Max(sizes.Length - 1, 0) * Spacing;
        // Squeeze is the share of its reserve above the minimum that each child gives up. Two
        // children with minimum 20 and preferred 80 in a room of 100 lack 60 of a reserve of 120,
        // so each gives up half and gets 50.
        float rest = room - preferred, squeeze = rest < 0 && preferred > min ? MathF.Min(-rest / (preferred - min), 1) : 0;
        // Flexible children use up the rest, so only a line without them is moved by the
        // alignment.
        float at = rest > 0 && flexible == 0 ? rest * Before(axis) : 0;
        for (int i = 0; i < sizes.Length; i++)
        {
            LayoutSize needed = sizes[i];
            float size = needed.Preferred - (needed.Preferred - needed.Minimum) * squeeze + (rest > 0 && flexible > 0 ? rest * needed.Flexible / flexible : 0);
            Place(members[i], axis, at, size);
            at += size + Spacing;
        }
    }

    /// <summary>The fraction of the free space to the left of or above the children.</summary>
    private float Before(Axis axis) => axis == Axis.Horizontal ? Align.Share(axis) : 1 - Align.Share(axis);
}
