/*
 * Positions the rectangles directly below its transform along one axis, on enabling and again
 * after each frame, so changes to sizes or settings need no call. Apply gathers the children and
 * then either packs them by their own sizes, with m_Offset as a running cursor, or gives each an
 * equal share of the parent. Subclasses supply the axis and the alignment.
 */
namespace Ironvale.Game.Core.UI;

/// <summary>
/// A simple layout along a fixed axis. It adds spacing after every child, ignores scales and layout markers, and changes the children's
/// pivots.
/// </summary>
/// <remarks>Unused: retired in favour of UILayout.</remarks>
public abstract class UIAxisLayout : Behaviour
{
    private readonly List<RectTransform> m_Children = [];
    private float m_Offset;
    private float m_Total;

    /// <summary>The alignment of children along the axis; near is left or bottom.</summary>
    protected enum Rule
    {
        /// <summary>
        /// Subclasses cast their own alignment enums to this one by number, so the order of the
        /// values must match theirs.
        /// </summary>
        Center,
        Near,
        Far,
        Stretch,
    }

    [Authored] public bool SizeBased { get; set; }
    [Authored] public bool IgnoreDisabled { get; set; }
    [Authored] public bool ReverseOrder { get; set; }
    [Authored] public float Padding { get; set; }
    [Authored] public float Spacing { get; set; }

    private protected abstract Axis Axis { get; }

    private protected abstract Rule How { get; }

    protected override void WhenEnabled() => Apply();

    protected override void AfterFrame() => Apply();

    private void Apply()
    {
        if (How == Rule.Stretch)
            SizeBased = false;
        m_Offset = Padding;
        CollectChildren();
        int count = m_Children.Count;
        for (int i = 0; i < count; i++)
        {
            int slot = ReverseOrder ? count - 1 - i : i;
            if (SizeBased)
                PlaceBySize(m_Children[slot]);
            else
                PlaceInSlot(m_Children[i], slot, count);
        }
    }

    private void CollectChildren()
    {
        m_Children.Clear();
        m_Total = 2 * Padding;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.Child(i) is not RectTransform rect || (IgnoreDisabled && !rect.Object.Active))
                continue;
            m_Children.Add(rect);
            m_Total += rect.Size.Along(Axis) + Spacing;
        }
    }

    private void PlaceBySize(RectTransform child)
    {
        float size = child.Size.Along(Axis), share = Share;
        child.Pivot = child.Pivot.With(Axis, share);
        // When centred, the padding cancels out. With padding 10, spacing 4 and children of 50 and
        // 30, m_Total is 108, and the centres land at 27 + 10 - 54 = -17 and 17 + 64 - 54 = 27.
        child.Place(Axis, share, How switch
        {
            Rule.Near => m_Offset,
            Rule.Far => -m_Offset,
            _ => ((size + Spacing) / 2) + m_Offset - (m_Total / 2),
        });
        m_Offset += size + Spacing;
    }

    private void PlaceInSlot(RectTransform child, int slot, int count)
    {
        child.Pivot = child.Pivot.With(Axis, Share);
        if (How == Rule.Stretch)
        {
            child.Stretch(Axis, slot / (float)count, (slot + 1) / (float)count);
            return;
        }

        // With three centred slots and spacing 10, the anchors are 1/6, 1/2 and 5/6 and the
        // offsets -10, 0 and 10.
        child.Place(Axis, (slot + Share) / count, How switch
        {
            Rule.Near => Padding + (Spacing * slot),
            Rule.Far => -Padding - ((count - slot - 1) * Spacing),
            _ => (slot + .5f - (count / 2f)) * Spacing,
        });
    }

    /// <summary>The position of pivots and anchors, 0 to 1.</summary>
    private float Share => How switch { Rule.Near => 0, Rule.Far => 1, _ => .5f };
}
