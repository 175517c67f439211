/*
 * Returns a replay's address; the id is a number here but text in GetReplayURLRequest.
 */
namespace Ironvale.Messages;

public class GetReplayURLResponse : BaseServerResponse
{
    public int replay_id;
    public string? attacker_userid;
    public string? url;
    public string? replay_version;
}
