namespace Ironvale.Engine;

/// <summary>Handles a press.</summary>
public interface IPointerDown
{
    void PointerDown(PointerEvent pointer);
}
