/*
 * Starts the path follower when the move begins, gives it a fresh speed on each update and stops
 * it at the end; the move is done once the follower no longer moves. In a replay the follower gets
 * none of these commands. LateUpdate works apart from this, running or not: it records a changed
 * movement element on the unit and passes it to the animator.
 */
namespace Ironvale.Game;

/// <summary>The base of moves along a path: drives the path follower at the unit's speed and keeps its element up to date.</summary>
public class BasicMoveAction2 : Action2
{
    private static readonly int s_OnWater = NameId.Of("OnWater");

    protected PathfindingAI m_Pathing = null!;
    protected float m_Speed = -1;

    private bool m_UpdateAnimator;
    private int m_TransformVersion = -1;

    public override bool IsActionDone() => !m_Pathing.IsMoving();

    public override void LateUpdate()
    {
        // An unchanged transform skips the lookup, but a unit with a parent is looked up every
        // frame.
        if (m_TransformVersion == m_Transform.Version && m_Transform.Parent == null)
            return;
        m_TransformVersion = m_Transform.Version;
        MovementElement element = Shore.GetUnitElement(m_Unit);
        if (element == m_Unit.GetCurrentElement())
            return;
        m_Unit.SetCurrentElement(element);
        UpdateAnimator();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_Pathing = m_Unit.Get<PathfindingAI>()!;
        m_Speed = GetTunableHandle().Speed;
        // False without an animator, which is what lets UpdateAnimator use it unchecked.
        m_UpdateAnimator = m_Animator?.HasParameter(s_OnWater) == true;
        UpdateAnimator();
    }

    protected override void OnBegin()
    {
        if (Modes.InReplay)
            return;
        UpdateSpeed();
        m_Pathing.StartMoving();
    }

    protected override void OnUpdate()
    {
        if (!Modes.InReplay)
            UpdateSpeed();
    }

    protected override void OnEnd()
    {
        if (!Modes.InReplay)
            m_Pathing.StopMoving();
    }

    private void UpdateSpeed() => m_Pathing.SetSpeed(m_Unit.GetSpeedScale().GetMoveSpeed() * m_Speed);

    private void UpdateAnimator()
    {
        if (m_UpdateAnimator)
            m_Animator!.SetBool(s_OnWater, m_Unit.GetCurrentElement() == MovementElement.Sea);
    }
}
