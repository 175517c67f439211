/*
 * Holds what both sides of the skirmish share: the list of participants, the choice of a target
 * and the timing of attacks. A subclass calls Look and then Strike from its frame update. Strike
 * only starts the animation; its action event deals the hit through TakeHit, and its end event
 * starts the pause. An attack therefore never lands without the animator sending these events.
 */
using Ironvale.Game.SM;

namespace Ironvale.Game.Developer;

/// <summary>
/// A participant in the stage's endless skirmish: targets the nearest enemy and strikes on its animation's action events.
/// </summary>
internal abstract class Combatant : Behaviour, IAimer, IActionEvent, IActionEnd
{
    private static readonly NameHash s_Attack = "Attack";
    private static readonly List<Combatant> s_All = [];

    private Unit m_Unit = null!;
    private Combatant? m_Target;
    private bool m_IsStriking;
    private double m_Rested;

    /// <summary>
    /// The static list outlives a scene, so a reset has to empty it or old combatants would still
    /// be found as targets.
    /// </summary>
    static Combatant() => Host.OnReset(static () => s_All.Clear());

    public bool IsRaider { get; set; }

    /// <summary>Metres.</summary>
    public float Range { get; set; } = 4.5f;

    /// <summary>Seconds between two attacks.</summary>
    public float Pause { get; set; } = .6f;

    public abstract bool IsTargetable { get; }

    protected Animator Animator { get; private set; } = null!;

    /// <summary>
    /// Checked at each use, so a target that has fallen counts as none at once, without anyone
    /// clearing the field.
    /// </summary>
    protected Combatant? Target => m_Target is { IsTargetable: true } ? m_Target : null;

    protected bool IsStriking => m_IsStriking;

    public Unit? GetTarget() => Target?.m_Unit;

    public void ActionEventMSG(ActionEventTrack track)
    {
        // The target is looked up when the blow lands, not when it starts; if it has fallen
        // meanwhile, the blow hits nobody.
        if (track.GetActionHash() == s_Attack.Value && Target is { } target)
            target.TakeHit(this);
    }

    public void ActionEndMSG(ActionEndTrack track)
    {
        // After BreakOff a late end event is ignored, so it starts no pause.
        if (track.GetActionHash() != s_Attack.Value || !m_IsStriking)
            return;
        m_IsStriking = false;
        m_Rested = Time.Now + Pause;
        AfterStrike();
    }

    protected override void WhenCreated()
    {
        m_Unit = Object.Add<SoldierUnit>();
        Animator = Get<Animator>()!;
        s_All.Add(this);
    }

    protected override void WhenDestroyed() => s_All.Remove(this);

    protected virtual void TakeHit(Combatant from)
    {
    }

    protected virtual void AfterStrike()
    {
    }

    /// <summary>Targets the nearest targetable enemy within a distance.</summary>
    protected void Look(float reach)
    {
        // A target is kept as long as it can be targeted, even when another enemy comes nearer.
        if (Target != null)
            return;
        m_Target = null;
        foreach (Combatant other in s_All)
        {
            float distance = Vector3.Distance(other.Transform.Position, Transform.Position);
            if (other.IsRaider == IsRaider || !other.IsTargetable || distance > reach)
                continue;
            m_Target = other;
            // Shrinking the reach leaves the nearest: after an enemy at 6 m, one at 9 m is passed
            // over and one at 4 m replaces it.
            reach = distance;
        }
    }

    /// <summary>Attacks once its pause is over.</summary>
    protected void Strike()
    {
        if (m_IsStriking || Time.Now < m_Rested)
            return;
        m_IsStriking = true;
        Animator.Set(s_Attack);
    }

    protected void BreakOff() => m_IsStriking = false;

    /// <summary>Returns a push away from nearby combatants.</summary>
    protected Vector3 Crowding()
    {
        const float room = .8f;
        Vector3 way = Vector3.Zero;
        foreach (Combatant other in s_All)
        {
            Vector3 apart = Transform.Position - other.Transform.Position;
            // A distance of zero has no direction and would divide by zero. A neighbour at 0.5 m
            // pushes with 0.8 - 0.5 = 0.3, so the push grows as they get closer.
            if (other != this && other.IsTargetable && apart.LengthSquared() is > 0 and < room * room)
                way += apart / apart.Length() * (room - apart.Length());
        }

        return way with { Y = 0 };
    }
}
