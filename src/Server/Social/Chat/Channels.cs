namespace Ironvale.Server;

/// <summary>The names of the real-time channels, as they travel.</summary>
internal static class Channels
{
    /// <summary>Stands before every name; clients get it with their login.</summary>
    public const string PREFIX = "ironvale-";

    public const string EVERYONE = PREFIX + "system_all";

    public static string User(string userId) => $"{PREFIX}system-to-user_{userId}";

    public static string Alliance(int? id) => $"{PREFIX}alliance_{id ?? 0}";

    /// <summary>
    /// A player hears what is for everybody, for himself and for his own alliance. The chat of a player without
    /// one asks for alliance 0, where nobody ever says anything.
    /// </summary>
    public static bool IsOpenTo(string channel, Membership player) =>
        channel == EVERYONE || channel == User(player.UserId) || channel == Alliance(player.AllianceId)
        || channel == Alliance(null);
}
