/*
 * Carries the answer to a player's wish to join; only userid must be present, and a missing accept
 * reads as false.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_REPLY_TO_REQUEST"/>.</summary>
public class ReplyToJoinRequest
{
    public required string userid;

    [JsonConverter(typeof(FlagConverter))]
    public bool accept;
    public long logID;
}
