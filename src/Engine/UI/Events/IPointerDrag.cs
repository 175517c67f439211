namespace Ironvale.Engine;

/// <summary>Handles each movement of a drag.</summary>
public interface IPointerDrag
{
    void PointerDrag(PointerEvent pointer);
}
