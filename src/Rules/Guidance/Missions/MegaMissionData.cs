namespace Ironvale.Rules;

/// <summary>A tier of the monthly meter.</summary>
[Sheet("MegaMissionData")]
public sealed class MegaMissionData : TaskReward
{
    public int Index = -1;
    public int RequiredPoints = 1;
}
