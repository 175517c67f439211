namespace Ironvale.Game;

/// <summary>Passes from a rank upwards, or with <c>m_Not</c> below it.</summary>
public sealed class ProcessReqRank : ProcessRequirement
{
    [Authored] private int m_Rank;
    [Authored] private bool m_Not;

    public override bool Evaluate(TunableHandle handle) => (handle.TunableRank >= m_Rank) != m_Not;
}
