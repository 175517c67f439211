/*
 * Hands itself to DragAndDrop when a drag starts and then answers its questions: which category it
 * belongs to, where to hang while moving and what fills its place. Its creator must set Kind,
 * Portrait and Gap before the first drag.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>A card to drag into a <see cref="SquadSlot"/>. An empty frame holds its place during the drag.</summary>
internal sealed class SquadCard : Behaviour, IDraggable, IReplaceable, IPointerDragStart
{
    public string Kind { get; set; } = "";

    public Sprite? Portrait { get; set; }

    public SceneObject Gap { get; set; } = null!;

    /// <summary>
    /// Cancels the click first, so that letting go after a drag doesn't count as one.
    /// </summary>
    public void PointerDragStart(PointerEvent pointer)
    {
        pointer.CancelClick();
        DragAndDrop.Get().StartDragging(this);
    }

    public void OnDragDropStart()
    {
    }

    public void OnDragDropEnd()
    {
    }

    public void OnDrop(IDropTarget? dropTarget)
    {
    }

    /// <summary>
    /// Grows by a tenth over a target, and OnDropTargetExit takes that back.
    /// </summary>
    public void OnDropTargetEnter(IDropTarget dropTarget) => Transform.LocalScale = new Vector3(1.1f);

    public void OnDropTargetExit(IDropTarget dropTarget) => Transform.LocalScale = Vector3.One;

    public RectTransform GetRectTransform() => (RectTransform)Transform;

    /// <summary>
    /// Names the whole canvas as parent, since the grid of the row would otherwise go on arranging
    /// the card.
    /// </summary>
    public RectTransform GetDragParent() => GetCanvas()!.Rect;

    public Canvas? GetCanvas() => GetRectTransform().Canvas;

    public IEnumerable<string> GetValidCategories() => [Kind];

    public SceneObject GetReplacement() => Gap;

    /// <summary>
    /// Gap is a shared source and not an object already standing in the row, hence false.
    /// </summary>
    public bool IsReplacementPreInstantiated() => false;
}
