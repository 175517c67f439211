namespace Ironvale.Engine;

/// <summary>Handles the start of a drag, once the pressed pointer has passed the drag threshold.</summary>
public interface IPointerDragStart
{
    void PointerDragStart(PointerEvent pointer);
}
