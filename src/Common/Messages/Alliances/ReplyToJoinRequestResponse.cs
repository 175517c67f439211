using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class ReplyToJoinRequestResponse : BaseServerResponse
{
    public bool userInOtherAlliance;

    /// <summary>Missing if the player may not answer the request.</summary>
    public bool? allianceFull;

    [JsonConverter(typeof(PlayerNameConverter))]
    public string otherUserName = "";
}
