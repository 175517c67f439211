namespace Ironvale.Game;

/// <summary>An animated action that can begin once per cooldown, measured from the start of one run to the start of the next.</summary>
public abstract class AnimatorCooldownAction2 : AnimatorAction2
{
    public const float COOLDOWN_PERCENT_ERROR = 0.02f;

    /// <summary>Seconds at attack speed 1.</summary>
    [Authored] protected float m_Cooldown = 1;

    /// <summary>Shares one timer with the unit's other cooldown behaviours.</summary>
    [Authored] private bool m_UseSharedCooldown = true;

    private readonly Cooldown m_Timer = new(initialSeconds: 1);

    public void TuneCooldown(float cooldown) => m_Cooldown = cooldown;

    /// <summary>The full length of the cooldown in seconds; <see cref="GetCooldown"/> is what remains of it.</summary>
    public float GetCooldownDuration() => m_Cooldown;

    public bool OnCooldown() => GetCooldown() > 0;

    public float GetCooldown() => m_Timer.Remaining;

    public void StartCooldown() => m_Timer.Start(m_Cooldown);

    public void ResetCooldown() => m_Timer.Reset();

    public override bool CanDoAction(Unit? target) => !OnCooldown();

    public override void Update() => m_Timer.Update();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_Timer.Initialize(m_Unit, m_UseSharedCooldown);
    }

    protected override void OnBegin()
    {
        // Reset first: without an animation the base delivers event 0, and the time of the previous run would cancel the cooldown.
        m_Timer.BeginAnimation();
        base.OnBegin();
    }

    protected override void OnUpdate() => m_Timer.AdvanceAnimation();

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount == 0)
            StartCooldown();
    }

    /// <summary>An animation that outlasts the cooldown lengthens it, so that the damage per second stays right.</summary>
    protected override void OnAnimatorEnd()
    {
        // A replay takes its damage from the log, and its frames at four times the speed are too long to time an animation.
        if (OnCooldown() || m_Timer.AnimationTimer <= m_Cooldown || Modes.InReplay)
            return;

        // The end is noticed up to a frame late, which is no fault of the content.
        if (m_Timer.AnimationTimer - m_Cooldown > (COOLDOWN_PERCENT_ERROR * m_Cooldown) + Time.Step)
        {
            Log.Error($"{m_Unit.Name} {GetType().Name}.OnEnd()  Animation duration {m_Timer.AnimationTimer} > cooldown {m_Cooldown}" +
                " this will result in inncorect DPS calculation. Cooldown must be longer than the animation");
        }

        m_Cooldown = m_Timer.AnimationTimer + Util.EPSILON;
    }
}
