namespace Ironvale.Game.UI;

/// <summary>The screens that open by themselves on entering the base and can't be dismissed: the login calendar and the name entry.</summary>
public static class EntryPrompts
{
    static EntryPrompts() => Host.OnReset(static () => Enabled = true);

    /// <summary>Walks, fights and tests that are about something else switch them off.</summary>
    public static bool Enabled { get; set; } = true;
}
