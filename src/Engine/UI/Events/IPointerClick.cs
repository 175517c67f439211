namespace Ironvale.Engine;

/// <summary>Handles a press and release that did not turn into scrolling.</summary>
public interface IPointerClick
{
    void PointerClick(PointerEvent pointer);
}
