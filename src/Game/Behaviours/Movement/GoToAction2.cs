namespace Ironvale.Game;

/// <summary>Walks to a point or a transform on command, retries once, and can chain an action and a passive.</summary>
public sealed class GoToAction2 : BasicMoveAction2
{
    private const int ATTEMPTS = 2;

    private Vector3 m_TargetPosition;

    /// <summary>Where the target was when the walk began.</summary>
    private Vector3 m_RequestedPosition;

    /// <summary>Where it goes instead when no path leads to the target.</summary>
    private Vector3? m_Approach;
    private Transform? m_TargetTransform;
    private Action2? m_ActionOnEnd;
    private Passive2? m_PassiveDuring;
    private int m_TargetReachedThreshold = 1;
    private int m_AttemptsRemaining = ATTEMPTS;
    private bool m_CloseToTarget = true;

    public override Priority ActionPriority => Priority.GoTo;

    /// <summary>Turrets, side weapons and riders shoot on the way.</summary>
    public override bool AllowTargeting => true;

    /// <summary>Under way, or waiting to begin or go on.</summary>
    public bool IsPending => IsActive || IsAllowed || m_Unit.GetProcessor().GetRequestedAction() == this;

    public static bool IsGoing(Unit unit) => unit.GetAction<GoToAction2>()?.IsPending == true;

    /// <summary>Whether the unit is on its way to taunt its enemies. Another order would call that off, and its spell would be spent.</summary>
    public static bool IsGoingToTaunt(Unit unit) => unit.GetAction<GoToAction2>() is { m_ActionOnEnd: TauntAction2, IsPending: true };

    /// <returns>The unit's go-to action, or null when it has none.</returns>
    public static GoToAction2? GoTo(
        Unit unit, Vector3 position, int threshold = 1, int overrideMask = 0, bool bestIsCloseToTarget = true,
        Action2? actionOnEnd = null, Passive2? passiveDuring = null)
    {
        if (unit.GetAction<GoToAction2>() is not { } action)
            return null;
        action.m_TargetPosition = position;
        action.m_TargetTransform = null;
        action.m_Approach = null;
        action.m_ActionOnEnd = actionOnEnd;
        action.m_PassiveDuring = passiveDuring;
        action.m_TargetReachedThreshold = threshold;
        action.m_AttemptsRemaining = ATTEMPTS;
        action.m_CloseToTarget = bestIsCloseToTarget;
        action.m_Pathing.OverridGraphMask(overrideMask);

        // Refused, for instance during a stun: the scheduler begins it as soon as it can.
        if (!action.Request())
            action.SetAllowed(true);
        return action;
    }

    /// <returns>The unit's go-to action, or null when it has none.</returns>
    public static GoToAction2? GoTo(
        Unit unit, Transform target, int threshold = 1, int overrideMask = 0, bool bestIsCloseToTarget = true,
        Action2? actionOnEnd = null, Passive2? passiveDuring = null)
    {
        GoToAction2? action = GoTo(unit, target.Position, threshold, overrideMask, bestIsCloseToTarget, actionOnEnd, passiveDuring);
        action?.m_TargetTransform = target;
        return action;
    }

    public Action2? GetActionOnEnd() => m_ActionOnEnd;

    public Vector3 GetTargetPosition()
    {
        if (m_TargetTransform.Exists())
            m_TargetPosition = m_TargetTransform.Position;
        return m_TargetPosition;
    }

    public override bool IsActionDone() => !Modes.InReplay && base.IsActionDone();

    protected override void OnBegin()
    {
        base.OnBegin();
        m_RequestedPosition = GetTargetPosition();
        MovementManager.GetInstance().RequestMove(m_Unit, m_Approach ?? m_RequestedPosition, m_CloseToTarget, m_TargetReachedThreshold);
        m_PassiveDuring?.ForceStart();
    }

    protected override void OnEnd()
    {
        // A walk that is cut short goes on later. Its follow-up would replace the stun or the death that ended it.
        bool isCutShort = m_Pathing.IsMoving();
        base.OnEnd();

        // The wall may have fallen meanwhile.
        if (m_Approach != null && CanReachTarget())
            m_Approach = null;
        if (m_Pathing.PathfindingFailed())
        {
            SetAllowed(FindApproach());
        }
        else if (isCutShort || !BraskUtil.UnitInRange(m_Approach ?? GetTargetPosition(), m_Unit, m_TargetReachedThreshold))
        {
            // Only a miss is a failed attempt; a spell, a stun or a target that drives on is none.
            SetAllowed(isCutShort || m_RequestedPosition != m_TargetPosition || --m_AttemptsRemaining > 0);
        }
        else
        {
            SetAllowed(false);

            // It was called away from its target, and would walk back to it.
            m_Unit.GetTargeting()?.ClearTarget();
            m_Unit.GetTargeting()?.ScanAtOnce();
            m_ActionOnEnd?.Request();
            m_PassiveDuring?.EndPassive();
        }
    }

    protected override void OnReset() => SetAllowed(false);

    private bool CanReachTarget() => m_Pathing.CanReach(Util.Vector3To2(GetTargetPosition()));

    /// <summary>Whom a closed wall keeps from the target walks as near as it can, unless it has something to do there.</summary>
    private bool FindApproach()
    {
        if (m_Approach != null || m_ActionOnEnd != null || CanReachTarget()
            || !CombatDestinationFind.FindApproach(m_Unit, Util.Vector3To2(GetTargetPosition()), out Vector2 spot))
            return false;
        m_Approach = Util.Vector2To3(spot, 0);
        return true;
    }
}
