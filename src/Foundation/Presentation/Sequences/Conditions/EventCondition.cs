namespace Ironvale.Game;

/// <summary>Holds for params of one type that are sent to a running chain.</summary>
public class EventCondition<T> : ActCondition
    where T : ActParams
{
    public override bool RequiresEvent() => true;

    public override bool Evaluate(ActParams parameters) => parameters is T typed && EvaluateParams(typed);

    protected virtual bool EvaluateParams(T parameters) => true;
}
