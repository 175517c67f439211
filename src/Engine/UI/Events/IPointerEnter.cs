namespace Ironvale.Engine;

/// <summary>Hears when the pointer comes over it, also with the button held.</summary>
public interface IPointerEnter
{
    void PointerEnter(PointerEvent pointer);
}
