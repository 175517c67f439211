namespace Ironvale.Game;

/// <summary>The cooldown of an animated behaviour. It counts from the start of the animation, at the unit's attack speed.</summary>
internal sealed class Cooldown(float initialSeconds)
{
    private float m_CooldownTimer = initialSeconds;
    private SharedActionCooldown? m_SharedCooldown;
    private Unit m_Unit = null!;

    /// <summary>Seconds since the animation began.</summary>
    public float AnimationTimer { get; private set; }

    public float Remaining => m_SharedCooldown?.GetCooldown() ?? m_CooldownTimer;

    private float ScaledStep => m_Unit.GetSpeedScale().GetAttackSpeed() * Time.Step;

    public void Initialize(Unit unit, bool shared) => (m_Unit, m_SharedCooldown) = (unit, shared ? SharedActionCooldown.Of(unit) : null);

    public void BeginAnimation() => AnimationTimer = 0;

    public void AdvanceAnimation() => AnimationTimer += ScaledStep;

    public void Start(float duration)
    {
        if (m_SharedCooldown != null)
            m_SharedCooldown.StartCooldown(duration - AnimationTimer);
        else
            m_CooldownTimer = duration - AnimationTimer;
    }

    public void Reset()
    {
        if (m_SharedCooldown != null)
            m_SharedCooldown.ResetCooldown();
        else
            m_CooldownTimer = -1;
    }

    /// <summary>The shared timer counts itself down.</summary>
    public void Update()
    {
        if (m_SharedCooldown == null && m_CooldownTimer > 0)
            m_CooldownTimer -= ScaledStep;
    }
}
