namespace Ironvale.Game;

/// <summary>An animated action that can begin once per cooldown, measured from the start of one run to the start of the next.</summary>
public abstract class AnimatorCooldownAction2 : AnimatorAction2
{
    public const float COOLDOWN_PERCENT_ERROR = 0.02f;

    /// <summary>Seconds at attack speed 1.</summary>
    [Authored] protected float m_Cooldown = 1;

    /// <summary>Shares one timer with the unit's other cooldown behaviours.</summary>
    [Authored] private bool m_UseSharedCooldown = true;

    private float m_CooldownTimer = 1;
    private SharedActionCooldown? m_SharedCooldown;
    private float m_AnimationTimer;

    private float ScaledStep => m_Unit.GetSpeedScale().GetAttackSpeed() * Time.Step;

    public void TuneCooldown(float cooldown) => m_Cooldown = cooldown;

    /// <summary>The full length of the cooldown in seconds; <see cref="GetCooldown"/> is what remains of it.</summary>
    public float GetCooldownDuration() => m_Cooldown;

    public bool OnCooldown() => GetCooldown() > 0;

    public float GetCooldown() => m_SharedCooldown?.GetCooldown() ?? m_CooldownTimer;

    public void StartCooldown()
    {
        if (m_SharedCooldown != null)
            m_SharedCooldown.StartCooldown(m_Cooldown - m_AnimationTimer);
        else
            m_CooldownTimer = m_Cooldown - m_AnimationTimer;
    }

    public void ResetCooldown()
    {
        if (m_SharedCooldown != null)
            m_SharedCooldown.ResetCooldown();
        else
            m_CooldownTimer = -1;
    }

    public override bool CanDoAction(Unit? target) => !OnCooldown();

    public override void Update()
    {
        if (m_SharedCooldown == null && m_CooldownTimer > 0)
            m_CooldownTimer -= ScaledStep;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (m_UseSharedCooldown)
            m_SharedCooldown = SharedActionCooldown.Of(m_Unit);
    }

    protected override void OnBegin()
    {
        // Reset first: without an animation the base delivers event 0, and the time of the previous run would cancel the cooldown.
        m_AnimationTimer = 0;
        base.OnBegin();
    }

    protected override void OnUpdate() => m_AnimationTimer += ScaledStep;

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount == 0)
            StartCooldown();
    }

    /// <summary>An animation that outlasts the cooldown lengthens it, so that the damage per second stays right.</summary>
    protected override void OnAnimatorEnd()
    {
        if (OnCooldown())
            return;
        if (Math.Abs(m_Cooldown - m_AnimationTimer) > COOLDOWN_PERCENT_ERROR * m_Cooldown)
        {
            Log.Error($"{m_Unit.Name} {GetType().Name}.OnEnd()  Animation duration {m_AnimationTimer} > cooldown {m_Cooldown}" +
                " this will result in inncorect DPS calculation. Cooldown must be longer than the animation");
        }

        m_Cooldown = m_AnimationTimer + Util.EPSILON;
    }
}
