namespace Ironvale.Engine;

/// <summary>Handles the release of a press that began on the object, wherever the pointer is by then.</summary>
public interface IPointerUp
{
    void PointerUp(PointerEvent pointer);
}
