namespace Ironvale.Game;

/// <summary>A mail in the player's mailbox.</summary>
public sealed class MailItem : MailRecord
{
    /// <summary>Used for sorting.</summary>
    public DateTime Timestamp { get; set; }
}
