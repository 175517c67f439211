namespace Ironvale.Engine;

/// <summary>A transition's condition on one parameter.</summary>
/// <param name="Parameter">Index into the animator's parameters.</param>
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
