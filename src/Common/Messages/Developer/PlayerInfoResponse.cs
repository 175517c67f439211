/*
 * Wraps the player that was looked up; a null playerInfo is omitted.
 */
namespace Ironvale.Messages;

public class PlayerInfoResponse : BaseServerResponse
{
    public PlayerInformation? playerInfo;
}
