namespace Ironvale.Game;

/// <summary>Turns an armed building other than the headquarters to the other side, immune or not.</summary>
public sealed class HackPassive2 : ChangeAllegiancePassive2
{
    /// <summary>Runs on the building while it is hacked.</summary>
    [Authored] private TunablePassiveReference m_PushPassive = new();

    private Passive2? m_Pushed;

    public override bool CanBeginPassive() =>
        m_Unit.GetData() is BuildingData { m_Role: not BuildingRole.HQ } building && BraskUtil.CanAttack(building);

    protected override void OnInitialize() => m_PushPassive.Instantiate(GetTunableHandle());

    protected override void OnBegin()
    {
        base.OnBegin();
        m_Pushed = m_Unit.PushPassive(m_PushPassive.Instance);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        m_Pushed?.EndPassive();
    }
}
