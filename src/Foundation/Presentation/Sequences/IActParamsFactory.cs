namespace Ironvale.Game;

/// <summary>Makes the params that a chain gets when the caller supplies none.</summary>
public interface IActParamsFactory
{
    ActParams CreateParams();
}
