namespace Ironvale.Game.UI;

/// <summary>
/// A target for drops. It registers with <see cref="DragAndDrop.RegisterDropTarget"/> and must unregister when it is removed.
/// </summary>
public interface IDropTarget
{
    /// <summary>Called when any drag starts, whether or not this target accepts it.</summary>
    void OnDragDropStart()
    {
    }

    void OnDragDropEnd()
    {
    }

    void OnDrop(IDraggable draggable)
    {
    }

    void OnDraggableEnter(IDraggable draggable)
    {
    }

    void OnDraggableExit(IDraggable draggable)
    {
    }

    RectTransform GetRectTransform();

    /// <summary>A target without categories accepts nothing.</summary>
    IEnumerable<string> GetValidCategories();
}
