/*
 * Reads one account's player name and alliance with a single joined query; when no row matches,
 * the result holds only the id, with no name or alliance.
 */
namespace Ironvale.Server;

/// <summary>A player's alliance, queried afresh whenever it is needed.</summary>
internal sealed class Membership
{
    public string UserId { get; init; } = "";
    public string Name { get; init; } = "";
    public int? AllianceId { get; init; }

    public static Membership Of(Transaction data, string userId) => data.First<Membership>(
        "select userid, name, alliance_id as AllianceId from player join account using (userid) where userid = @userId", new { userId })
        ?? new() { UserId = userId };
}
