namespace Ironvale.Game;

/// <summary>The login calendars.</summary>
public enum CalendarType
{
    Monthly,
    Weekly,
}
