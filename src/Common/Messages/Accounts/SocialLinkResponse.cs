namespace Ironvale.Messages;

/// <summary>The game account that an external account is linked to. Never log it.</summary>
public class SocialLinkResponse : BaseServerResponse
{
    public string? userid;
    public string? password;
    public string? username;
    public int level;
    public string? error;
    public bool bigBattleComplete;
}
