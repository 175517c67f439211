namespace Ironvale.Game;

/// <summary>The timed events.</summary>
public interface IEvents
{
    /// <summary>Those that run now; screens show the first one.</summary>
    IReadOnlyList<EventData> GetActiveEvents();
}
