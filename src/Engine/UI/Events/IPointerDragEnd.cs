namespace Ironvale.Engine;

/// <summary>Hears when a drag ends.</summary>
public interface IPointerDragEnd
{
    void PointerDragEnd(PointerEvent pointer);
}
