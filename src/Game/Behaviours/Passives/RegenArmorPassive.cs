namespace Ironvale.Game;

/// <summary>Repairs its unit's armour step by step, from the first scratch until the armour is whole.</summary>
public class RegenArmorPassive : Passive2
{
    /// <summary>The steps come half as often as the interval says; cards are tuned to that.</summary>
    private const float PACE = .5f;

    public float t_ArmorRegenHPIncrement;
    public float t_ArmorRegenIncrementSec;

    [Authored] private Template? m_RegenFX;
    private float m_Counter;

    /// <summary>Every start is recorded, so it waits for something to repair and then runs on.</summary>
    public override bool CanBeginPassive() => t_ArmorRegenHPIncrement > 0 && !m_Unit.GetHealth().IsArmorFull();

    public override bool IsPassiveDone() => !CanBeginPassive();

    protected override void OnUpdate()
    {
        m_Counter -= Time.Step * PACE;
        if (m_Counter > 0)
            return;

        m_Counter += t_ArmorRegenIncrementSec;
        m_Unit.GetHealth().AddArmor(t_ArmorRegenHPIncrement);
        FXManager.Spawn(m_RegenFX, m_Transform, child: false, autoLifetime: true);
    }
}
