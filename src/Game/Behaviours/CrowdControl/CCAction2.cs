namespace Ironvale.Game;

/// <summary>A crowd-control action; immune units refuse it.</summary>
public abstract class CCAction2 : Action2
{
    public override bool CanDoAction(Unit? target) => !BraskUtil.CheckForCC(m_Unit);
}
