namespace Ironvale.Engine;

/// <summary>Handles the end of a drag.</summary>
public interface IPointerDragEnd
{
    void PointerDragEnd(PointerEvent pointer);
}
