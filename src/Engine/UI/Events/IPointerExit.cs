namespace Ironvale.Engine;

/// <summary>Handles the pointer leaving the object, even with the button held.</summary>
public interface IPointerExit
{
    void PointerExit(PointerEvent pointer);
}
