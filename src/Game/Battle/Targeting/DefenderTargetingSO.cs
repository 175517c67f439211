namespace Ironvale.Game;

/// <summary>Targeting of the defenders, who only notice what is nearly within reach of their weapons.</summary>
public class DefenderTargetingSO : TargetingSO
{
    private const float PERCEPTION_MARGIN = 2;

    /// <summary>More than all weights together, those of walls and taunts included.</summary>
    private const float OUT_OF_REACH_PENALTY = 100000;

    public override void InitializeMSG(Unit unit)
    {
        base.InitializeMSG(unit);
        m_PerceptionRadius = unit.GetEngageDistance() + PERCEPTION_MARGIN;
        m_PerceptionMinRadius = unit.GetProcessor().GetMinEngageDistance();
    }

    /// <summary>A building can't approach a target that it only sees, and must not wait for it while others are within reach.</summary>
    public override float CalculateTargetPriority(Unit unit) => base.CalculateTargetPriority(unit)
        + (m_Unit.CanMove() || IsInReach(unit) ? 0 : OUT_OF_REACH_PENALTY);
}
