namespace Ironvale.Game;

/// <summary>Never holds; its node can only be played by id.</summary>
public sealed class FalseCondition : ActCondition
{
    public override bool Evaluate(ActParams parameters) => false;
}
