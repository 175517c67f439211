namespace Ironvale.Engine;

/// <summary>Handles the pointer entering the object, even with the button held.</summary>
public interface IPointerEnter
{
    void PointerEnter(PointerEvent pointer);
}
