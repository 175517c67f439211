namespace Ironvale.Engine;

/// <summary>What a transition asks of one parameter.</summary>
/// <param name="Parameter">Its place in the animator's list.</param>
public sealed record AnimatorCondition(int Parameter, AnimatorComparison Comparison, float Value)
{
    public bool Holds(float value) => Comparison switch
    {
        AnimatorComparison.Equal => value == Value,
        AnimatorComparison.Different => value != Value,
        AnimatorComparison.Above => value > Value,
        _ => value < Value,
    };
}
