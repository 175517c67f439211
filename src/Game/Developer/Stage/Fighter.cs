/*
 * Moves one combatant through its cycle of approach, attack, fall and return. Each frame it looks
 * for an enemy and walks to it, or walks home when there is none; Approach also decides when to
 * strike. TakeHit lowers m_Spirit, and at zero the Fall coroutine takes over, with m_IsBusy
 * blocking the frame update until the fighter is back.
 */
using System.Collections;
using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>Walks up to an enemy, shoots, falls after some hits and respawns at its starting point.</summary>
internal sealed class Fighter : Combatant
{
    private const float TURN = 360, SIGHT = 40, ABSENCE = 3, ARRIVAL = 1.2f;

    private static readonly NameHash s_Idle = "Idle", s_Move = "Move", s_Death = "Death", s_Intro = "Intro";

    private Vector3 m_Home;
    private Quaternion m_Facing;
    private float m_Spirit;
    private bool m_IsBusy, m_IsWalking;

    /// <summary>Metres per second.</summary>
    public float Speed { get; set; } = 1.9f;

    /// <summary>The number of hits it can take.</summary>
    public float Courage { get; set; } = 9;

    public override bool IsTargetable => m_Spirit > 0;

    /// <summary>
    /// Position, Courage and Range are read here, so whoever creates a fighter has to set them
    /// before it starts. Spreading the range keeps a group from stopping in one line.
    /// </summary>
    protected override void WhenStarted()
    {
        m_Home = Transform.Position;
        m_Facing = Transform.Rotation;
        m_Spirit = Courage;
        Range *= Rng.Shared.Float(.8f, 1.1f);
    }

    protected override void EachFrame()
    {
        if (m_IsBusy)
            return;
        Look(SIGHT);
        if (Target is { } target)
            Approach(target.Transform.Position, Range);
        else if (!IsStriking)
            Approach(m_Home, .3f);
    }

    protected override void TakeHit(Combatant from)
    {
        // Hits on a fallen fighter are ignored, so they cannot start a second Fall.
        if (m_Spirit <= 0)
            return;
        StageSet.Show("FX_Hit", Transform.Position + new Vector3(0, .6f, 0));
        // A hit costs 1 on average, so a Courage of 9 lasts for 6 to 18 hits.
        m_Spirit -= Rng.Shared.Float(.5f, 1.5f);
        if (m_Spirit <= 0)
            Run(Fall());
    }

    private void Approach(Vector3 place, float distance)
    {
        Vector3 way = (place - Transform.Position) with { Y = 0 };
        // Setting off takes 15% more distance than stopping, which prevents flickering between
        // walk and idle. With a range of 4.5 it stops below 4.5 m and starts again from 5.175 m.
        bool isThere = way.Length() < distance * (m_IsWalking ? 1 : 1.15f);
        if (way.LengthSquared() > .01f && (!isThere || Target != null))
            Transform.Rotation = Maths.Turn(Transform.Rotation, Maths.Look(way, Vector3.UnitY), TURN * Time.Step);
        if (isThere || IsStriking)
        {
            Walk(false);
            if (Target != null)
                Strike();
            return;
        }

        Walk(true);
        // The push is added to a direction of length 1, so crowded fighters swerve and may move
        // faster than Speed.
        Vector3 next = Transform.Position + (Vector3.Normalize(way) + Crowding() * 2) * Speed * Time.Step;
        Transform.Position = next with { Y = HomeIsland.Current?.Height(next.X, next.Z) ?? 0 };
    }

    private void Walk(bool walks)
    {
        if (m_IsWalking == walks)
            return;
        m_IsWalking = walks;
        Animator.Set(walks ? s_Move : s_Idle);
    }

    private IEnumerator Fall()
    {
        m_IsBusy = true;
        m_IsWalking = false;
        // The death animation may cut off the attack before its end event, which would leave the
        // fighter striking for good.
        BreakOff();
        Animator.Set(s_Death);
        yield return Wait.Seconds(ABSENCE);
        Transform.Position = m_Home;
        Transform.Rotation = m_Facing;
        m_Spirit = Courage;
        Animator.Set(s_Intro);
        yield return Wait.Seconds(ARRIVAL);
        Animator.Set(s_Idle);
        m_IsBusy = false;
    }
}
