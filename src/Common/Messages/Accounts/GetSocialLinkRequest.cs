namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.SOCIAL_LINK_GET"/>.</summary>
public class GetSocialLinkRequest
{
    public required string platform;
    public required string platform_id;
}
