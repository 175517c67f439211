namespace Ironvale.Game;

/// <summary>One cooldown timer for all weapons of a unit, so that switching weapons does not double its rate of fire.</summary>
public sealed class SharedActionCooldown : Behaviour
{
    private Unit m_Unit = null!;
    private float m_CooldownTimer;

    /// <summary>Before the units decide, or each cooldown would lose a frame.</summary>
    public override int Order => -501;

    /// <summary>The unit's component; added on first use.</summary>
    public static SharedActionCooldown Of(Unit unit) => unit.Get<SharedActionCooldown>() ?? unit.Object.Add<SharedActionCooldown>();

    /// <summary>In the frame in which the cooldown ends: 0 or less, by how much the frame has overrun it.</summary>
    public float GetCooldown() => m_CooldownTimer;

    public void StartCooldown(float seconds)
    {
        m_CooldownTimer = seconds;
        Enabled = true;
    }

    public void ResetCooldown() => m_CooldownTimer = 0;

    protected override void WhenCreated() => m_Unit = Get<Unit>()!;

    protected override void EachFrame()
    {
        Enabled = m_CooldownTimer > 0;
        m_CooldownTimer = Enabled ? m_CooldownTimer - m_Unit.GetSpeedScale().GetAttackSpeed() * Time.Step : 0;
    }
}
