/*
 * Carries a card from the list to a drop target. A panel calls StartDragging after a long press,
 * which sets m_Dragged; from then on PostLoadUpdate moves the drag image while the pointer is held
 * and calls EndDrag once it is released. PutBack restores the list and the targets after a drop
 * and also when the screen closes, so it has to work without a drag.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Dragging a card onto the building.</summary>
public sealed partial class UnitGarrisonScreen
{
    private UnitGarrisonPanel? m_Dragged;

    /// <summary>Centred on the pointer; ignores input.</summary>
    [Authored] public RectTransform? DragItem { get; private set; }
    [Authored] public Image? DragImage { get; private set; }

    /// <summary>Where a card can be dropped.</summary>
    [Authored] public RectTransform[] DragTargets { get; private set; } = [];

    /// <summary>Scale of a target while a card is over it.</summary>
    [Authored] public Vector3 DragTargetActiveScale { get; private set; } = Vector3.One;

    public bool IsDragging() => m_Dragged != null;

    /// <summary>Ignored while the screen is closing.</summary>
    public void StartDragging(Vector2 position, UnitGarrisonPanel panel)
    {
        if (!IsOpen())
            return;
        m_Dragged = panel;
        // Keeps the list from scrolling under the dragged card until PutBack allows it again.
        ScrollRect!.Vertical = false;
        panel.SetCarried(true);
        DragImage!.Sprite = panel.Portrait!.Sprite;
        // Placed before the animation shows it, so it doesn't appear where the last drag ended.
        Dragging(position);
        UIZoopAnimation.StartZoop(DragItem!.Object, active: true);
    }

    public void Dragging(Vector2 position)
    {
        // Without a local position the image stays where it was.
        if (((RectTransform)DragItem!.Parent!).ToLocal(position) is { } place)
            DragItem.LocalPosition = new Vector3(place, 0);
        foreach (RectTransform target in DragTargets)
            target.LocalScale = target.Contains(position) ? DragTargetActiveScale : Vector3.One;
    }

    public void EndDrag()
    {
        // Fetched before PutBack, which clears m_Dragged.
        UnitGarrisonPanel panel = m_Dragged!;
        bool isDropped = Array.Exists(DragTargets, static target => target.Object.ActiveInTree && target.Contains(Pointer.Position));
        PutBack();
        // A drop toggles just as a tap does, so dropping the card that is already posted removes
        // it.
        if (isDropped)
            UnitSelected(panel.GetUnit().GetData().m_Name);
    }

    /// <summary>Ends the drag.</summary>
    private void PutBack()
    {
        m_Dragged?.SetCarried(false);
        m_Dragged = null;
        ScrollRect!.Vertical = true;
        DragItem!.Object.Active = false;
        foreach (RectTransform target in DragTargets)
            target.LocalScale = Vector3.One;
    }

    protected override void PostLoadUpdate()
    {
        if (!IsDragging())
            return;
        if (Pointer.Held)
            Dragging(Pointer.Position);
        else
            EndDrag();
    }
}
