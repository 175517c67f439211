/*
 * Represents a row of the donation table, whose gifts column is a JSON object of card counts by
 * donor id. Static methods insert and query rows; AddGift and Close change a loaded row by its id.
 * A request is open while its closing time lies ahead and full once received reaches max. The two
 * are independent, so a full request can still be open, and CountGifts includes closed ones.
 */
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>A member's request for copies of a card, with the gifts so far.</summary>
internal sealed class Donation
{
    private const string SELECT = "select id, userid, card, max, received, created, closes, gifts from donation";

    public int Id { get; init; }
    public string UserId { get; init; } = "";
    public string Card { get; init; } = "";
    public int Max { get; init; }
    public int Received { get; private set; }
    public long Created { get; init; }
    public long Closes { get; init; }
    /// <summary>
    /// Gifts carry no time of their own, so CountGifts dates them by the creation of their request.
    /// </summary>
    public string Gifts { get; private set; } = "{}";

    public bool IsFull => Received >= Max;

    /// <summary>
    /// The maximum is stored at opening, so later changes to the limits that apply to the player
    /// don't alter it. With a cooldown of 8 hours, the request closes 8 * HOUR after now.
    /// </summary>
    public static void Open(Transaction data, int alliance, string userId, SquadData card, AllianceDonationLimits limits, long now) => data.Insert(
        "insert into donation (alliance_id, userid, card, max, created, closes) values (@alliance, @userId, @m_Name, @max, @now, @closes)",
        new { alliance, userId, card.m_Name, max = limits.GetRequest(card.m_Rarity), now, closes = now + limits.m_RequestCooldownHrs * Durations.HOUR });

    public static Donation[] ListOpen(Transaction data, int alliance, long now) =>
        [.. data.All<Donation>(SELECT + " where alliance_id = @alliance and closes > @now order by id", new { alliance, now })];

    /// <summary>Includes closed ones, whose gifts may have been due while no real member was online.</summary>
    public static Donation[] ListUnfilled(Transaction data, int alliance) =>
        [.. data.All<Donation>(SELECT + " where alliance_id = @alliance and received < max order by id", new { alliance })];

    /// <summary>The number of cards that a player donated in the last day.</summary>
    public static int CountGifts(Transaction data, string userId, long now) =>
        data.All<Donation>(SELECT + " where created > @since and instr(gifts, @userId) > 0", new { since = now - Durations.DAY, userId })
            .Sum(row => row.ReadGifts().GetValueOrDefault(userId));

    /// <summary>The number of cards by donor.</summary>
    public Dictionary<string, int> ReadGifts() => JsonSerializer.Deserialize<Dictionary<string, int>>(Gifts)!;

    /// <summary>
    /// Doesn't check IsFull, so the caller must. Object and row change together, which lets callers
    /// describe the request without loading it again: from {"a":1} and 1 received, a gift by "a"
    /// leads to {"a":2} and 2.
    /// </summary>
    public void AddGift(Transaction data, string donorId)
    {
        Dictionary<string, int> gifts = ReadGifts();
        gifts[donorId] = gifts.GetValueOrDefault(donorId) + 1;
        Received++;
        Gifts = JsonSerializer.Serialize(gifts);
        data.Change("update donation set received = @Received, gifts = @Gifts where id = @Id", new { Received, Gifts, Id });
    }

    /// <summary>
    /// Taking the minimum means that a request can be closed earlier but never reopened or
    /// extended. The loaded object keeps its old Closes.
    /// </summary>
    public void Close(Transaction data, long at) => data.Change("update donation set closes = min(closes, @at) where id = @Id", new { at, Id });
}
