namespace Ironvale.Engine;

/// <summary>Hears each further movement of a drag.</summary>
public interface IPointerDrag
{
    void PointerDrag(PointerEvent pointer);
}
