namespace Ironvale.Engine;

/// <summary>Hears when the pressed pointer has moved far enough to mean it.</summary>
public interface IPointerDragStart
{
    void PointerDragStart(PointerEvent pointer);
}
