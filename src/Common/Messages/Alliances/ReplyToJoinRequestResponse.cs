using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class ReplyToJoinRequestResponse : BaseServerResponse
{
    public bool userInOtherAlliance;
    public bool allianceFull;

    [JsonConverter(typeof(PlayerNameConverter))]
    public string otherUserName = "";
}
