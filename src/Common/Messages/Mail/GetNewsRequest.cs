namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.NEWS_GET"/>.</summary>
public class GetNewsRequest
{
    public required string lang_tag;
}
