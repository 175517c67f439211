namespace Ironvale.Game.Graph;

/// <summary>How several requirements combine.</summary>
public enum MeetRequirementType
{
    All,
    Any,
}
