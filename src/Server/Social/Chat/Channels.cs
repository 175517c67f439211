namespace Ironvale.Server;

/// <summary>The wire names of the real-time channels.</summary>
internal static class Channels
{
    /// <summary>Prefixes every channel name; clients receive it at login.</summary>
    public const string PREFIX = "ironvale-";

    public const string EVERYONE = PREFIX + "system_all";

    public static string User(string userId) => $"{PREFIX}system-to-user_{userId}";

    public static string Alliance(int? id) => $"{PREFIX}alliance_{id ?? 0}";

    /// <summary>
    /// A player may subscribe to the global channel, their own and their alliance's. A client without an alliance subscribes to alliance
    /// 0, which is always silent.
    /// </summary>
    public static bool IsOpenTo(string channel, Membership player) =>
        channel == EVERYONE || channel == User(player.UserId) || channel == Alliance(player.AllianceId)
        || channel == Alliance(null);
}
