namespace Ironvale.Game;

/// <summary>Sorts the meshes of an animated figure below its object above their screen.</summary>
public sealed class FXSortSkeleton : FXSortBase<MeshRenderer>
{
    protected override void SetSortOrder(MeshRenderer part, int order) => part.SortingOrder = order;

    protected override int GetSortOrder(MeshRenderer part) => part.SortingOrder;
}
