namespace Ironvale.Engine;

/// <summary>Hears when the pointer leaves it, also with the button held.</summary>
public interface IPointerExit
{
    void PointerExit(PointerEvent pointer);
}
