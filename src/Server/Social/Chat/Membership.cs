namespace Ironvale.Server;

/// <summary>Which alliance a player is in, asked anew whenever it matters.</summary>
internal sealed class Membership
{
    public string UserId { get; init; } = "";
    public int? AllianceId { get; init; }

    public static Membership Of(Transaction data, string userId) => data.First<Membership>(
        "select userid, alliance_id as AllianceId from player where userid = @userId", new { userId }) ?? new() { UserId = userId };
}
