namespace Ironvale.Game;

/// <summary>Unloads a vehicle from its carrier and moves the pilot who triggered it into the vehicle's first seat.</summary>
public sealed class DeployVehicleAction2 : AnimatorAction2, ISummoningAction
{
    [Authored] private UnitID m_VehicleID = new();
    [Authored, Joint] private string m_VehicleLocator = "";

    /// <summary>The part of the carrier's model that shows the vehicle until it is unloaded.</summary>
    [Authored] private string m_DummyVehicle = "";

    private Transform m_VehicleTransform = null!;

    public override Priority ActionPriority => Priority.Skill;

    public void TuneVehicleID(string name) => m_VehicleID.SetName(name);

    public int[] GetDependencies() => [m_VehicleID.GetID()];

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_VehicleTransform = FindJoint(m_VehicleLocator);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount > 0)
        {
            Log.Error($"{Name} DeployVehicleAction.AnimatorEvent() Should only have one AnimatorEvent {eventCount} {totalEvents}");
            return;
        }

        // Not before: an order or a stun may have ended the action too early, and nothing else would free the pilot.
        SetAllowed(false);
        World.Destroy(Util.FindInTransformChildren(m_Transform, m_DummyVehicle)?.Object);
        m_Unit.SetSquad(UnitManager.Get()!.GetNextSquadID());
        if (m_Unit.SpawnAlly(m_VehicleID, m_VehicleTransform.Position, m_VehicleTransform.Rotation, m_Unit.GetSquad()) is { } vehicle)
            MovePilotTo(vehicle);
    }

    private static void Reseat(PilotAction2 pilot, Unit vehicle, RideAlongPassive.AttachPoint seat)
    {
        pilot.GetParams().Attach?.SetEnabled(false);
        pilot.SetRide(vehicle, seat, dropIn: false);

        // Keeping the world pose keeps the pilot's size on a scaled vehicle.
        Transform body = pilot.GetTransform();
        body.SetParent(seat.m_Parent, keepWorld: true);
        body.LocalPosition = Vector3.Zero;
        body.LocalRotation = Quaternion.Identity;
    }

    private void MovePilotTo(Unit vehicle)
    {
        if (m_Unit.GetPassive<RideAlongPassive>() is not { } carrier)
            LogFailure("no ride along behaviour on this vehicle");
        else if (Array.Find(carrier.m_AttachPoints, seat => seat.m_TiggeredAction2 == GetSource())?.m_Pilot is not { } pilot)
            LogFailure("Can't find a pilot to attach to new vehicle");
        else if (vehicle.GetPassive<RideAlongPassive>() is not { } ride)
            LogFailure("Can't find ride along behaviour on deployed vehicle");
        else
            Reseat(pilot, vehicle, ride.m_AttachPoints[0]);
    }

    private void LogFailure(string reason) => Log.Error($"{Name} ActionDeployVehicleBehaviour.AnimatorEvent() {reason}");
}
