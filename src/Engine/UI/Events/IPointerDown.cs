namespace Ironvale.Engine;

/// <summary>Hears when it is pressed.</summary>
public interface IPointerDown
{
    void PointerDown(PointerEvent pointer);
}
