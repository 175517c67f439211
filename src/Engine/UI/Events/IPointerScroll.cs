namespace Ironvale.Engine;

/// <summary>Hears the wheel.</summary>
public interface IPointerScroll
{
    void PointerScroll(PointerEvent pointer);
}
