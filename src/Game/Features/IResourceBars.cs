namespace Ironvale.Game;

/// <summary>The counters of what the player owns.</summary>
public interface IResourceBars
{
    /// <summary>None while this currency is not shown.</summary>
    IResourceBar? Get(CurrencyType type);
}
