namespace Ironvale.Game.Graph;

/// <summary>A branch or a group; <see cref="RequirementCollections"/> has the operations that they share.</summary>
public interface IRequirementCollection
{
    /// <summary>The direct members; some may be groups.</summary>
    List<Requirement> Requirements { get; }

    MeetRequirementType RequirementType { get; }
}
