namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_CREATE"/>.</summary>
public class CreateAllianceRequest : AllianceDetails
{
    public required string name;
    public required int faction;
    public int language;
}
