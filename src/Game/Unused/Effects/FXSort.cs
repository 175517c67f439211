namespace Ironvale.Game;

/// <summary>Sorts the particles below its object above their screen.</summary>
/// <remarks>Unused: effects are drawn by the renderer's own order.</remarks>
public sealed class FXSort : FXSortBase<ParticleRenderer>
{
    protected override void SetSortOrder(ParticleRenderer part, int order) => part.SortingOrder = order;

    protected override int GetSortOrder(ParticleRenderer part) => part.SortingOrder;
}
