namespace Ironvale.Game;

/// <summary>A behaviour that units share as an asset and run as their own copy.</summary>
public interface ITunedCopy
{
    /// <summary>Called on a new copy after it has been tuned.</summary>
    /// <param name="shared">The original.</param>
    /// <param name="handle">The tuning values of its card.</param>
    void OnInstantiate(DataAsset shared, TunableHandle handle);
}
