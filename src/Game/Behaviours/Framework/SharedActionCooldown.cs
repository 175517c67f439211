namespace Ironvale.Game;

/// <summary>One cooldown timer for all weapons of a unit, so that switching weapons does not double its rate of fire.</summary>
public sealed class SharedActionCooldown : Behaviour
{
    private Unit m_Unit = null!;
    private float m_CooldownTimer = -1;

    public override int Order => -60;

    /// <summary>The unit's component; added on first use.</summary>
    public static SharedActionCooldown Of(Unit unit) => unit.Get<SharedActionCooldown>() ?? unit.Object.Add<SharedActionCooldown>();

    public bool OnCooldown() => m_CooldownTimer > 0;

    public float GetCooldown() => m_CooldownTimer;

    public void StartCooldown(float seconds) => m_CooldownTimer = seconds;

    public void ResetCooldown() => m_CooldownTimer = -1;

    protected override void WhenCreated() => m_Unit = Get<Unit>()!;

    protected override void EachFrame()
    {
        if (OnCooldown())
            m_CooldownTimer -= m_Unit.GetSpeedScale().GetAttackSpeed() * Time.Step;
    }
}
