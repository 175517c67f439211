namespace Ironvale.Rules;

/// <summary>What an item is good for.</summary>
public enum ClassType
{
    None,
    Speedup,
    TrainingManual,
    Medal,
    Enhancers,
    Max,
}
