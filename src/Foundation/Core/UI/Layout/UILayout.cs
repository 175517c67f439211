/*
 * Collects the children that take part, sums their sizes and places each one through RectAxes, on
 * enabling and after each frame if AutoUpdateLayout is set, or on request. When sizes count,
 * m_Offset is a cursor that ApplyLayout resets and PlaceBySize moves past each child, so the
 * children must be placed in order. With equal slots, a child's place follows from its slot number
 * alone. Vertical alignments share the code of the horizontal ones through Rule and Axis.
 */
namespace Ironvale.Game.Core.UI;

/// <summary>Arranges the children of its object along one axis, by their sizes or in equal slots.</summary>
public sealed class UILayout : Behaviour
{
    private readonly List<RectTransform> m_ChildRectTransforms = new(50);
    private float m_Offset;
    private float m_SummedAlignmentDimension;

    /// <summary>Positive values run left to right, negative ones bottom to top; equal magnitudes mean the same alignment.</summary>
    public enum Alignment
    {
        None = 0,
        Horizontal_Center = 1,
        Horizontal_Left = 2,
        Horizontal_Right = 3,
        Horizontal_Stretch = 4,
        Horizontal_Ends = 5,
        Vertical_Center = -1,
        Vertical_Bottom = -2,
        Vertical_Top = -3,
        Vertical_Stretch = -4,
        Vertical_Ends = -5,
    }

    [Authored] public Alignment Align { get; set; }

    /// <summary>False gives every child an equal slot.</summary>
    [Authored] public bool SizeBased { get; set; } = true;

    /// <summary>Resizes this rectangle to fit its content.</summary>
    [Authored] public bool SizeBasedResizing { get; set; }

    [Authored] public bool IgnoreDisabled { get; set; } = true;
    [Authored] public bool IgnoreScale { get; set; }
    [Authored] public bool ReverseOrder { get; set; }

    /// <summary>Before the first child and after the last.</summary>
    [Authored] public float Padding { get; set; }

    [Authored] public float Spacing { get; set; }
    [Authored] public bool AutoUpdateLayout { get; set; } = true;

    /// <summary>
    /// None also counts as vertical here, but ApplyLayout returns before placing anything for it.
    /// </summary>
    private Axis Axis => Align < Alignment.Horizontal_Center ? Axis.Vertical : Axis.Horizontal;

    /// <summary>The alignment regardless of axis.</summary>
    private Alignment Rule => (Alignment)Math.Abs((int)Align);

    /// <summary>After the elements anchored to the world.</summary>
    public override int Order => 400;

    public static void ForceLayoutUpdate(SceneObject? target)
    {
        if (target.Exists())
            target.Get<UILayout>()?.ApplyLayout();
    }

    public void ApplyLayout()
    {
        // Stretched children take their size from the parent, so fitting the parent to them would
        // be circular. Both settings stay off if Align changes later.
        if (Rule == Alignment.Horizontal_Stretch)
            SizeBased = SizeBasedResizing = false;
        if (Align == Alignment.None)
            return;
        m_Offset = Padding;
        CollectChildren();
        int count = m_ChildRectTransforms.Count;
        for (int i = 0; i < count; i++)
        {
            // Reversing three children gives child 0 slot 2. PlaceBySize instead receives the
            // child at index slot, because its cursor needs the children in the order in which
            // they are laid out.
            int slot = ReverseOrder ? count - 1 - i : i;
            // Child 1 of 4 covers 0.25 to 0.5 of the parent; Padding and Spacing have no effect.
            if (Rule == Alignment.Horizontal_Stretch)
                m_ChildRectTransforms[i].Stretch(Axis, slot / (float)count, (slot + 1) / (float)count);
            else if (SizeBased)
                PlaceBySize(m_ChildRectTransforms[slot]);
            else
                PlaceInSlot(m_ChildRectTransforms[i], slot, count);
        }

        if (SizeBased && SizeBasedResizing)
            ((RectTransform)Transform).SetSize(Axis, m_SummedAlignmentDimension);
    }

    public float GetRectAlignmentDimension(RectTransform rect) =>
        GetVectorAlignmentDimension(rect.Size) * (IgnoreScale ? 1 : GetVectorAlignmentDimension(new Vector2(rect.LocalScale.X, rect.LocalScale.Y)));

    public float GetVectorAlignmentDimension(Vector2 vector) => vector.Along(Axis);

    public Vector2 SetVectorAlignmentDimension(Vector2 vector, float value) => vector.With(Axis, value);

    /// <summary>Compensates for a child's pivot, which is left unchanged.</summary>
    public float GetPivotAdjustment(RectTransform rect)
    {
        // For a child of width 100 with its pivot at 0.3, this gives 30 for left, -70 for right
        // and -20 for center: the distance from the aligned edge or middle to the pivot.
        float pivot = GetVectorAlignmentDimension(rect.Pivot);
        return GetRectAlignmentDimension(rect) * Rule switch
        {
            Alignment.Horizontal_Right => pivot - 1,
            Alignment.Horizontal_Left => pivot,
            Alignment.Horizontal_Center => pivot - .5f,
            _ => 0,
        };
    }

    protected override void WhenEnabled() => ApplyIfWanted();

    protected override void AfterFrame() => ApplyIfWanted();

    private void ApplyIfWanted()
    {
        if (AutoUpdateLayout)
            ApplyLayout();
    }

    private void CollectChildren()
    {
        m_ChildRectTransforms.Clear();
        m_SummedAlignmentDimension = 0;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            Transform child = Transform.Child(i);
            // Skipped children keep their position and add neither size nor spacing.
            if ((IgnoreDisabled && !child.Object.Active) || UIIgnoreLayout.IsIgnoringLayout(child) || child is not RectTransform rect)
                continue;
            m_ChildRectTransforms.Add(rect);
            m_SummedAlignmentDimension += GetRectAlignmentDimension(rect);
        }

        // Three children of 100 with Padding 10 and Spacing 5 give 300 + 20 + 10 = 330. Without
        // children the sum stays 0, so a resized rectangle shrinks to nothing.
        if (m_ChildRectTransforms.Count > 0)
            m_SummedAlignmentDimension += (2 * Padding) + (Spacing * (m_ChildRectTransforms.Count - 1));
    }

    private void PlaceBySize(RectTransform child)
    {
        float size = GetRectAlignmentDimension(child), pivot = GetPivotAdjustment(child);
        switch (Rule)
        {
            case Alignment.Horizontal_Center or Alignment.Horizontal_Ends:
                // Starts half the total before the middle. Two children of 100 with centered
                // pivots, Padding 10 and Spacing 20 total 240 and land at -60 and 60.
                child.Place(Axis, .5f, pivot + (size / 2) + m_Offset - (m_SummedAlignmentDimension / 2));
                break;
            case Alignment.Horizontal_Left:
                child.Place(Axis, 0, m_Offset + pivot);
                break;
            case Alignment.Horizontal_Right:
                // The cursor runs inwards from the far edge, so the first child placed ends up
                // rightmost, or topmost on the vertical axis.
                child.Place(Axis, 1, pivot - m_Offset);
                break;
        }

        m_Offset += size + Spacing;
    }

    private void PlaceInSlot(RectTransform child, int slot, int count)
    {
        // Spreads the spacing evenly around the middle: three slots are shifted by -1, 0 and 1
        // times Spacing.
        float pivot = GetPivotAdjustment(child), shift = (slot + .5f - (count / 2f)) * Spacing;
        switch (Rule)
        {
            case Alignment.Horizontal_Center:
                // Anchors at the middle of each slot: 1/6, 1/2 and 5/6 for three.
                child.Place(Axis, ((2 * slot) + 1) / (2f * count), shift + pivot);
                break;
            case Alignment.Horizontal_Left:
                child.Place(Axis, slot / (float)count, pivot + Padding + (Spacing * slot));
                break;
            case Alignment.Horizontal_Right:
                // Anchors at the slot's far edge. Slot 0 is the leftmost here, and only the last
                // slot touches the parent's edge, less Padding.
                child.Place(Axis, (slot + 1) / (float)count, pivot - Padding - ((count - slot - 1) * Spacing));
                break;
            // A single child goes to the middle, since the general case would divide 0 by 0.
            case Alignment.Horizontal_Ends when count == 1:
                child.Place(Axis, .5f, 0);
                break;
            case Alignment.Horizontal_Ends:
                // The first and last anchors lie on the parent's edges: 0, 0.5 and 1 for three
                // children.
                child.Place(Axis, slot / (count - 1f), shift + pivot);
                break;
        }
    }
}
