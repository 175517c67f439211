namespace Ironvale.Rules;

/// <summary>A task of the daily set.</summary>
[Sheet("MissionData")]
public sealed class MissionData : AchievableData
{
    /// <summary>What a claim adds to the monthly meter.</summary>
    public int MegaMissionPoints = 1;

    public int TimesToComplete => Val1;
}
