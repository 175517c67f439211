namespace Ironvale.Game;

/// <summary>A close-combat attack with the damage and range of the unit's card.</summary>
public class MeleeAttackAction2 : BaseAttackAction2
{
    /// <summary>Runs on the attacker for as long as the attack does.</summary>
    [Authored] private TunablePassiveReference m_PushPassive = new();

    private Passive2? m_Pushed;

    public override float EngageDistance => m_Range;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        UseCardValues();
        m_PushPassive.Instantiate(GetTunableHandle());
    }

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
