namespace Ironvale.Engine;

/// <summary>Hears when it is pressed and let go without having been scrolled away.</summary>
public interface IPointerClick
{
    void PointerClick(PointerEvent pointer);
}
