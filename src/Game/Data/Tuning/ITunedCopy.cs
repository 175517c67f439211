namespace Ironvale.Game;

/// <summary>A behaviour that units share as data and run as copies of their own.</summary>
public interface ITunedCopy
{
    /// <summary>Called on a new copy that already has its numbers.</summary>
    /// <param name="shared">What it is a copy of.</param>
    /// <param name="handle">The numbers of the card it works for.</param>
    void OnInstantiate(DataAsset shared, TunableHandle handle);
}
