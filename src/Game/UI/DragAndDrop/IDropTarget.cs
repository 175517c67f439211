namespace Ironvale.Game.UI;

/// <summary>A place to lay things down. It says so to <see cref="DragAndDrop.RegisterDropTarget"/>, and takes itself out when it goes.</summary>
public interface IDropTarget
{
    /// <summary>Something is being dragged, whether it fits here or not.</summary>
    void OnDragDropStart();

    void OnDragDropEnd();

    void OnDrop(IDraggable draggable);

    void OnDraggableEnter(IDraggable draggable);

    void OnDraggableExit(IDraggable draggable);

    RectTransform GetRectTransform();

    /// <summary>A target without any takes nothing.</summary>
    IEnumerable<string> GetValidCategories();
}
