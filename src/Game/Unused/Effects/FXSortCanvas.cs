namespace Ironvale.Game;

/// <summary>Sorts the canvases below its object above their screen.</summary>
/// <remarks>Unused: effects are drawn by the renderer's own order.</remarks>
public sealed class FXSortCanvas : FXSortBase<Canvas>
{
    protected override void SetSortOrder(Canvas part, int order) => part.SortingOrder = order;

    protected override int GetSortOrder(Canvas part) => part.SortingOrder;
}
