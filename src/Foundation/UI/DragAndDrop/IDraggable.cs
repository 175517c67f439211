namespace Ironvale.Game.UI;

/// <summary>An object that the player can drag to an <see cref="IDropTarget"/>.</summary>
public interface IDraggable
{
    void OnDragDropStart()
    {
    }

    void OnDragDropEnd()
    {
    }

    /// <param name="dropTarget">Null if it was not released over a target.</param>
    void OnDrop(IDropTarget? dropTarget)
    {
    }

    void OnDropTargetEnter(IDropTarget dropTarget)
    {
    }

    void OnDropTargetExit(IDropTarget dropTarget)
    {
    }

    RectTransform GetRectTransform();

    /// <summary>Its parent during the drag, drawn above everything else.</summary>
    RectTransform GetDragParent();

    Canvas? GetCanvas();

    /// <summary>It can be dropped on targets that share one of these categories.</summary>
    IEnumerable<string> GetValidCategories();
}
