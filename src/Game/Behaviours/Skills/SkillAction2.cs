/*
 * Use starts the cooldown and allows the unit's own instances of the listed passives; the first
 * animation event calls it, and subclasses may too. Update then disallows each one that has become
 * active, and counts m_Timer down only while IsSkillDone holds. CanDoAction refuses until the
 * timer has reached zero.
 */
namespace Ironvale.Game;

/// <summary>An ability that switches on passives of its unit. Its cooldown waits until they have ended.</summary>
public class SkillAction2 : AnimatorAction2
{
    [Authored] protected float m_Cooldown = 10;

    protected float m_Timer = -1;

    [Authored] private Passive2[] m_Passives = [];

    public override Priority ActionPriority => Priority.Skill;

    public bool OnCooldown => m_Timer > 0;

    /// <summary>
    /// Rounds up, so 2.3 seconds left read as 3; before the first use both the timer and this are
    /// -1.
    /// </summary>
    public int CooldownSecondsRemaining => (int)MathF.Ceiling(m_Timer);

    public float CooldownPercent => Maths.Clamp01(m_Timer / m_Cooldown);

    public void TuneSpawnCooldown(float seconds) => m_Cooldown = seconds;

    public override bool CanDoAction(Unit? target) => !OnCooldown;

    public override void Update()
    {
        // One use is one run: a passive left allowed would begin again for ever.
        foreach (Passive2 source in m_Passives)
        {
            if (FindOwn(source) is { IsActive: true } running)
                running.SetAllowed(false);
        }

        UpdateCooldown();
    }

    public void UpdateCooldown()
    {
        if (OnCooldown && IsSkillDone())
            m_Timer -= Time.Step;
    }

    public virtual bool IsSkillDone()
    {
        foreach (Passive2 source in m_Passives)
        {
            if (FindOwn(source) is { IsActive: true })
                return false;
        }

        return true;
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount == 0)
            Use();
    }

    protected void Use()
    {
        m_Timer = m_Cooldown;
        foreach (Passive2 source in m_Passives)
            FindOwn(source)?.SetAllowed(true);
    }

    /// <summary>
    /// Finds the unit's running passive by its authored source; null, which callers treat as not
    /// active, when there is none.
    /// </summary>
    private Passive2? FindOwn(Passive2 source) => m_Unit.GetProcessor().GetProcessFromSource<Passive2>(source);
}
