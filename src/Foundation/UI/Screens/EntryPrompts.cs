namespace Ironvale.Game.UI;

/// <summary>The screens that open by themselves on entering the base: the login calendar, the name entry and the timed offer.</summary>
public static class EntryPrompts
{
    static EntryPrompts() => Host.OnReset(static () => Enabled = true);

    /// <summary>Walks, fights and tests that are about something else switch them off.</summary>
    public static bool Enabled { get; set; } = true;
}
