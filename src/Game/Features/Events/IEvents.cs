namespace Ironvale.Game;

/// <summary>The timed events.</summary>
public interface IEvents
{
    /// <summary>One has begun or ended.</summary>
    event Action? OnChanged;

    /// <summary>Those that run now; screens show the first one.</summary>
    IReadOnlyList<EventData> GetActiveEvents();

    /// <summary>Parts of it that the player hasn't looked at.</summary>
    int GetUnseenComponentCount();

    int GetUncollectedRewardCount();

    /// <summary>The running event's own money of this kind.</summary>
    EventCurrency? GetActiveEventCurrency(CurrencyType type);
}
