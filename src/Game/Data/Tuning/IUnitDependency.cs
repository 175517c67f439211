namespace Ironvale.Game;

/// <summary>Brings other units into battle, so that their cards must be loaded, too.</summary>
public interface IUnitDependency
{
    /// <summary>Card ids; asked when the numbers are in place.</summary>
    int[] GetDependencies();
}
