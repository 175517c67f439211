namespace Ironvale.Messages;

/// <summary>What the founder of an alliance chooses and its officers can change.</summary>
public abstract class AllianceDetails
{
    public string? description;
    public required int visibility;
    public required int pvpTier;
    public required int banner;
}
