namespace Ironvale.Game;

/// <summary>Never holds; its node can only be played by id.</summary>
/// <remarks>Unused: no sequence has it.</remarks>
public sealed class FalseCondition : ActCondition
{
    public override bool Evaluate(ActParams parameters) => false;
}
