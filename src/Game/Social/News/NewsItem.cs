namespace Ironvale.Game;

/// <summary>A news item in the player's feed.</summary>
public sealed class NewsItem : NewsRecord
{
    /// <summary>Negative once the end time has passed.</summary>
    public double SecondsLeft => EndTime - (ServerTime.UtcNow - ServerTime.Epoch).TotalSeconds;

    /// <summary>Set from the list that the item came in.</summary>
    public bool Featured { get; set; }

    /// <summary>Stored on this device only.</summary>
    public bool NewsSeen { get; set; }
}
