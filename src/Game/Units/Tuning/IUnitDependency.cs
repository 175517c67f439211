namespace Ironvale.Game;

/// <summary>Spawns other units in battle, whose cards must therefore be loaded too.</summary>
public interface IUnitDependency
{
    /// <summary>Returns card ids; called after tuning.</summary>
    int[] GetDependencies();
}
