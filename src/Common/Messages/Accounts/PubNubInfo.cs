namespace Ironvale.Messages;

/// <summary>The access to the real-time messages. Never log it.</summary>
public class PubNubInfo
{
    public string auth_key = "";
    public string pub_key = "";
    public string sub_key = "";
    public string channel_prefix = "";
}
