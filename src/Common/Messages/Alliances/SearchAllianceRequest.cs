namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_SEARCH"/>.</summary>
public class SearchAllianceRequest
{
    public int pvpTier;
    public required int language;
}
