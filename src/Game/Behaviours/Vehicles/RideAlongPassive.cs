using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>Lists the seats of a unit that others can ride.</summary>
public sealed class RideAlongPassive : Passive2
{
    public AttachPoint[] m_AttachPoints = [];

    /// <summary>The nearest vehicle with a free seat; others may be just as near, such as a flyer above it.</summary>
    public static Unit? FindRide(Team team, Vector3 point)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(team);
        query.AddSolderClass(SoldierClass.Vehicle);
        query.SetRange(CommandSpell.PILOT_ATTACH_DISTANCE, point);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        return query.Query().Where(static vehicle => GetFreeAttachPoint(vehicle, out _))
            .MinBy(vehicle => BraskUtil.DistanceToUnit(point, vehicle, allowNegative: true));
    }

    /// <summary>An empty seat, or else the one reserved by the pilot that is farthest away.</summary>
    public static bool GetFreeAttachPoint(Unit ride, [NotNullWhen(true)] out AttachPoint? seat)
    {
        seat = null;
        float farthest = 0;
        foreach (AttachPoint candidate in ride.GetPassive<RideAlongPassive>()?.m_AttachPoints ?? [])
        {
            if (!candidate.IsEnabled() || candidate.m_Pilot is { IsActive: true })
                continue;
            if (!candidate.m_Pilot.Exists())
            {
                seat = candidate;
                break;
            }

            float distance = Util.SqrDistanceXZ(ride.GetPosition(), candidate.m_Pilot.GetUnit().GetPosition());
            if (distance > farthest)
            {
                seat = candidate;
                farthest = distance;
            }
        }

        return seat != null;
    }

    /// <param name="dropIn">The pilot was deployed onto the ride and drops straight in instead of jumping.</param>
    public static bool AttachPilot(Unit ride, Unit pilot, bool dropIn)
    {
        if (pilot.GetAction<PilotAction2>() is not { IsActive: false } action || !GetFreeAttachPoint(ride, out AttachPoint? seat))
            return false;
        if (seat.m_Pilot.Exists())
            seat.m_Pilot.ClearRide();
        action.SetRide(ride, seat, dropIn);
        return true;
    }

    /// <summary>The seats need no running passive; one that began anew every other frame would only fill the replay.</summary>
    public override bool IsPassiveDone() => false;

    protected override void OnInitialize()
    {
        foreach (AttachPoint seat in m_AttachPoints)
            seat.m_Parent = FindJoint(seat.m_AttachJoint);
    }

    /// <summary>One seat.</summary>
    public sealed class AttachPoint
    {
        /// <summary>The joint the pilot is attached to, and the animator flag that shows the seat as taken.</summary>
        [Joint] public string m_AttachJoint = "";

        /// <summary>The pilot sits instead of standing.</summary>
        public bool m_Seated;

        /// <summary>Behaviours of the ride that are allowed once a pilot has boarded.</summary>
        public Passive2? m_TriggeredPassive2;
        public Action2? m_TiggeredAction2;

        [RunTime] public Transform m_Parent = null!;

        /// <summary>Holds the seat, whether on the way or on board.</summary>
        [RunTime] public PilotAction2? m_Pilot;

        [Authored] private bool m_Enabled = true;

        public bool IsEnabled() => m_Enabled;

        public void SetEnabled(bool enabled) => m_Enabled = enabled;
    }
}
