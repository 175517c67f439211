namespace Ironvale.Game;

/// <summary>A spell or warhead that can say whom it would affect, for the highlights while its card is dragged.</summary>
public interface ISpellTargeting
{
    /// <summary>The list may belong to the shared unit query and is then valid only until the next query.</summary>
    List<Unit> GetTargets(Vector3 position);
}
