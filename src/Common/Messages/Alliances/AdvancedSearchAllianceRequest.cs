namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_ADVANCED_SEARCH"/>.</summary>
public class AdvancedSearchAllianceRequest
{
    public string? name;

    /// <summary>0 or less for any.</summary>
    public required int id;
    public required int language;
    public required int minRank;
    public required int minMembers;
    public required int maxMembers;
}
