namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_UPDATE_INFO"/>.</summary>
public class AllianceUpdateRequest : AllianceDetails
{
    /// <summary>Empty to keep the name.</summary>
    public string? newname;
    public int? faction;
    public int? language;
}
