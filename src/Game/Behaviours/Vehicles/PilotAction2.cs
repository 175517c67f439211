using Ironvale.Game.SM;

namespace Ironvale.Game;

/// <summary>Boards a seat of another unit and rides along, hidden from targeting, until the ride dies.</summary>
public sealed partial class PilotAction2 : Action2, IActionEvent
{
    public const float START_TIME = 5 / 30f;
    public const float END_TIME = 49 / 30f;
    public const float DROP_START_TIME = 0;
    public const float DROP_END_TIME = 20 / 30f;

    /// <summary>From farther away the pilot walks to the ride first.</summary>
    public const int JUMP_RANGE = 5;

    private const string SITTING_LAYER = "Pilot Sitting Layer";

    /// <summary>Selects the animation of a pilot that drops in.</summary>
    private static readonly int s_DropIn = NameId.Of("VehicleDropIn");

    [Authored] private Action2? m_ExitVehicleAction;

    /// <summary>The scale of the model on its seat.</summary>
    [Authored] private Vector3 m_Scale = Vector3.One;

    private Params m_Params = new();
    private GoToAction2? m_GoTo;
    private float m_LoadingTimer = -1;

    public override Priority ActionPriority => Priority.Pilot;

    public override bool AllowInterrupts => false;

    public Unit? Ride => m_Params.Ride;

    private Action2? ExitAction => m_Unit.GetProcessor().GetProcessFromSource<Action2>(m_ExitVehicleAction);

    public Params GetParams() => m_Params;

    public void SetParams(Params? parameters) => m_Params = parameters ?? m_Params;

    public override bool CanDoAction(Unit? target) => m_Params.IsValid();

    /// <summary>A blow that was under way as the pilot boarded can still kill it.</summary>
    public override bool IsActionDone() => m_Params.Ride is not { } ride || ride.GetHealth().IsDead() || m_Unit.GetHealth().IsDead();

    /// <summary>Reserves the seat and sets off for it; a pilot that is already on board changes seats.</summary>
    public void SetRide(Unit ride, RideAlongPassive.AttachPoint seat, bool dropIn)
    {
        // The old reservation goes first, because cancelling its walk would also cancel the new one.
        ClearRide();

        // A walk to somewhere else would refuse to be interrupted.
        m_Unit.GetAction<GoToAction2>()?.Reset();
        if (!IsActive && !SetOff(ride, dropIn))
            return;
        m_Params.SetRide(ride, seat, dropIn);
        seat.m_Pilot = this;

        // Changing seats has no animation whose event would do this.
        if (IsActive)
            SetTaken(ride, seat, true);
    }

    public void ClearRide()
    {
        // By now the same action may be walking somewhere else on a newer order.
        if (m_GoTo?.GetActionOnEnd() == this)
            m_GoTo.Reset();
        m_GoTo = null;
        if (m_Params is { Ride: { } ride, Attach: { } seat })
        {
            seat.m_Pilot = null;
            SetTaken(ride, seat, false);
        }

        m_Params.Clear();
    }

    /// <summary>A reservation lapses once the pilot is neither on its way nor on board.</summary>
    public override void LateUpdate()
    {
        if (!IsActive && m_Params.Attach != null && !IsOnItsWay())
            ClearRide();
    }

    public void ActionEventMSG(ActionEventTrack track)
    {
        if (IsActive && track.GetActionHash() == m_StateHash && m_Params is { Ride: { } ride, Attach: { } seat })
            SetTaken(ride, seat, true);
    }

    protected override void OnBegin()
    {
        if (m_Params.Attach is not { } seat)
            return;
        m_GoTo = null;

        // Playback supplies the parameters without reserving the seat.
        seat.m_Pilot = this;
        AudioManager.Instance?.PlaySoundAtTransformAndForget(m_Transform, SoundNames.UNIT_ENTER_VEHICLE);
        m_Transform.SetParent(seat.m_Parent, keepWorld: true);
        m_LoadingTimer = m_Params.DropIn ? DROP_END_TIME : END_TIME;
        SetOnGround(false);
        if (m_Animator == null)
            return;

        (ExitAction as ExitVehicleAction2)?.SetScale(m_Animator.Transform.LocalScale);
        if (m_Animator.Layer(SITTING_LAYER) is > 0 and var layer)
            m_Animator.SetWeight(layer, seat.m_Seated ? 1 : 0);
        m_Animator.SetBool(s_DropIn, m_Params.DropIn);
    }

    protected override void OnUpdate()
    {
        if (m_LoadingTimer <= 0)
            return;
        (float start, float end) = m_Params.DropIn ? (DROP_START_TIME, DROP_END_TIME) : (START_TIME, END_TIME);
        if (m_LoadingTimer < end - start)
            Glide(m_LoadingTimer - start);
        m_LoadingTimer -= Time.Step;
    }

    protected override void OnEnd()
    {
        ClearRide();
        m_Transform.SetParent(null, keepWorld: true);

        // An animation may have been stretching the seat at that moment.
        m_Transform.LocalScale = Vector3.One;
        SetOnGround(true);
        if (!m_Unit.GetHealth().IsDead())
            ExitAction?.Request();
    }

    /// <summary>Shows the seat as taken, and lets the ride do what it can only do with a pilot there.</summary>
    private static void SetTaken(Unit ride, RideAlongPassive.AttachPoint seat, bool taken)
    {
        ride.GetProcessor().GetProcessFromSource<UnitProcess>(seat.m_TriggeredPassive2)?.SetAllowed(taken);
        ride.GetProcessor().GetProcessFromSource<UnitProcess>(seat.m_TiggeredAction2)?.SetAllowed(taken);
        ride.GetAnimator()?.SetBool(seat.m_AttachJoint, taken);
    }

    /// <summary>Who was deployed onto a boat may have been moved to the nearest shore, from which no way leads back.</summary>
    private bool SetOff(Unit ride, bool dropIn)
    {
        if (dropIn)
            return Request();

        // A hero who is still casting refuses, and comes afterwards.
        if (BraskUtil.UnitsInRange(m_Unit, ride, JUMP_RANGE) && Request())
            return true;

        // A jump is measured from the ride's side, a walk from its middle. No shore is that near to the middle of a boat.
        int reach = JUMP_RANGE + Maths.Round(ride.GetHitBoxRadius());
        m_GoTo = GoToAction2.GoTo(m_Unit, ride.GetTransform(), reach, 0, bestIsCloseToTarget: false, actionOnEnd: this, passiveDuring: null);
        return m_GoTo != null;
    }

    private bool IsOnItsWay() =>
        m_Unit.GetProcessor().GetRequestedAction() == this || (m_GoTo?.GetActionOnEnd() == this && m_GoTo.IsPending);

    private void Glide(float secondsLeft)
    {
        float rest = secondsLeft > 0 ? Maths.Clamp01((secondsLeft - Time.Step) / secondsLeft) : 0;
        m_Transform.LocalPosition *= rest;
        m_Transform.LocalRotation = Maths.Blend(Quaternion.Identity, m_Transform.LocalRotation, rest);
        m_Animator?.Transform.LocalScale = Maths.Lerp(m_Scale, m_Animator.Transform.LocalScale, rest);
    }

    private void SetOnGround(bool onGround)
    {
        m_Unit.GetTargetable().SetTargetable(onGround);
        m_Unit.GetUI()?.SetVisible(onGround);
        m_Unit.GetPathing()?.SetReserveSpace(onGround);
    }
}
