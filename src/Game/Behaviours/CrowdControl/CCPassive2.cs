namespace Ironvale.Game;

/// <summary>A crowd-control passive; immune units refuse it.</summary>
public abstract class CCPassive2 : TimedPassive2
{
    public override bool CanBeginPassive() => !BraskUtil.CheckForCC(m_Unit);
}
