namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.SOCIAL_LINK_SET"/>. Never log it.</summary>
public class SetSocialLinkRequest
{
    public required string platform;
    public required string platform_id;
    public required string userid;
    public required string password;
}
