namespace Ironvale.Game.UI;

/// <summary>Something that the player can carry to a <see cref="IDropTarget"/>.</summary>
public interface IDraggable
{
    void OnDragDropStart();

    void OnDragDropEnd();

    /// <param name="dropTarget">None when it was let go over nothing.</param>
    void OnDrop(IDropTarget? dropTarget);

    void OnDropTargetEnter(IDropTarget dropTarget);

    void OnDropTargetExit(IDropTarget dropTarget);

    RectTransform GetRectTransform();

    /// <summary>It moves below this one, above everything else.</summary>
    RectTransform GetDragParent();

    Canvas? GetCanvas();

    /// <summary>It fits on targets that share one of these words.</summary>
    IEnumerable<string> GetValidCategories();
}
