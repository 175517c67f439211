namespace Ironvale.Game;

/// <summary>Sorts the animated figures below its object above their screen.</summary>
/// <remarks>Unused: effects are drawn by the renderer's own order.</remarks>
public sealed class FXSortSkeleton : FXSortBase<SpriteFigure>
{
    protected override void SetSortOrder(SpriteFigure part, int order) => part.SortingOrder = order;

    protected override int GetSortOrder(SpriteFigure part) => part.SortingOrder;
}
