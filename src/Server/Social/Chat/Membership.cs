namespace Ironvale.Server;

/// <summary>A player's alliance, queried afresh whenever it is needed.</summary>
internal sealed class Membership
{
    public string UserId { get; init; } = "";
    public int? AllianceId { get; init; }

    public static Membership Of(Transaction data, string userId) => data.First<Membership>(
        "select userid, alliance_id as AllianceId from player where userid = @userId", new { userId }) ?? new() { UserId = userId };
}
