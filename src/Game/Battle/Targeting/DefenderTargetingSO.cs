namespace Ironvale.Game;

/// <summary>Targeting of the defenders, who only notice what is nearly within reach of their weapons.</summary>
public class DefenderTargetingSO : TargetingSO
{
    private const float PERCEPTION_MARGIN = 2;

    public override void InitializeMSG(Unit unit)
    {
        base.InitializeMSG(unit);
        m_PerceptionRadius = unit.GetEngageDistance() + PERCEPTION_MARGIN;
        m_PerceptionMinRadius = unit.GetProcessor().GetMinEngageDistance();
    }
}
