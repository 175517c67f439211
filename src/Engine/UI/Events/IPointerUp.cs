namespace Ironvale.Engine;

/// <summary>Hears when the button is let go that was pressed on it, wherever the pointer is by then.</summary>
public interface IPointerUp
{
    void PointerUp(PointerEvent pointer);
}
