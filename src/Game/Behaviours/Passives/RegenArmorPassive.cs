namespace Ironvale.Game;

/// <summary>
/// Repairs its unit's armour step by step. It ends after each update and begins again, so it counts only every second frame:
/// the steps come half as often as the interval says.
/// </summary>
public class RegenArmorPassive : Passive2
{
    public float t_ArmorRegenHPIncrement;
    public float t_ArmorRegenIncrementSec;

    [Authored] private Template? m_RegenFX;
    private float m_Counter;

    /// <summary>Every start is recorded, so it waits for something to repair.</summary>
    public override bool CanBeginPassive() => t_ArmorRegenHPIncrement > 0 && !m_Unit.GetHealth().IsArmorFull();

    protected override void OnUpdate()
    {
        if (!CanBeginPassive())
            return;

        m_Counter -= Time.Step;
        if (m_Counter > 0)
            return;

        m_Counter = t_ArmorRegenIncrementSec;
        m_Unit.GetHealth().AddArmor(t_ArmorRegenHPIncrement);
        FXManager.Spawn(m_RegenFX, m_Transform, child: false, autoLifetime: true);
    }
}
