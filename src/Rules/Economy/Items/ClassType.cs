namespace Ironvale.Rules;

/// <summary>The category of an item.</summary>
public enum ClassType
{
    None,
    Speedup,
    TrainingManual,
    Medal,
    Enhancers,
    Max,
}
