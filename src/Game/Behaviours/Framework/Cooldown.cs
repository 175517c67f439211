namespace Ironvale.Game;

/// <summary>The cooldown of an animated behaviour. It counts from the start of the animation, at the unit's attack speed.</summary>
internal sealed class Cooldown(float initialSeconds)
{
    private float m_CooldownTimer = initialSeconds;
    private float m_Lateness;
    private SharedActionCooldown? m_SharedCooldown;
    private Unit m_Unit = null!;

    /// <summary>Seconds since the animation began.</summary>
    public float AnimationTimer { get; private set; }

    public float Remaining => m_SharedCooldown?.GetCooldown() ?? m_CooldownTimer;

    private float ScaledStep => m_Unit.GetSpeedScale().GetAttackSpeed() * Time.Step;

    public void Initialize(Unit unit, bool shared)
    {
        m_Unit = unit;
        m_SharedCooldown = shared ? SharedActionCooldown.Of(unit) : null;
    }

    /// <summary>
    /// Where one run follows another, it begins at the first frame after the cooldown. That delay shortens the next cooldown, or else long
    /// frames would lower the rate of fire.
    /// </summary>
    public void BeginAnimation()
    {
        AnimationTimer = 0;
        m_Lateness = Math.Max(-Remaining, 0);
    }

    public void AdvanceAnimation() => AnimationTimer += ScaledStep;

    public void Start(float duration)
    {
        float remaining = duration - AnimationTimer - m_Lateness;
        if (m_SharedCooldown != null)
            m_SharedCooldown.StartCooldown(remaining);
        else
            m_CooldownTimer = remaining;
    }

    public void Reset()
    {
        if (m_SharedCooldown != null)
            m_SharedCooldown.ResetCooldown();
        else
            m_CooldownTimer = 0;
    }

    /// <summary>The shared timer counts itself down.</summary>
    public void Update()
    {
        if (m_SharedCooldown == null)
            m_CooldownTimer = m_CooldownTimer > 0 ? m_CooldownTimer - ScaledStep : 0;
    }
}
