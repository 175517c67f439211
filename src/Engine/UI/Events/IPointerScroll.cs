namespace Ironvale.Engine;

/// <summary>Handles the mouse wheel.</summary>
public interface IPointerScroll
{
    void PointerScroll(PointerEvent pointer);
}
