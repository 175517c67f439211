/*
 * Keeps a pilot's ride and seat both as plain numbers and as cached references that Ride and
 * Attach look up from those numbers on demand. SetRide fills both forms and Clear empties both, so
 * parameters that carry only the numbers still resolve.
 */
namespace Ironvale.Game;

public sealed partial class PilotAction2
{
    /// <summary>Which seat of which ride a pilot takes. The public fields are part of the replay format.</summary>
    public sealed class Params
    {
        public int RideID;
        public int AttachPointIndex = -1;
        public bool DropIn;

        private Unit? m_Ride;
        private RideAlongPassive.AttachPoint? m_Attach;

        internal Unit? Ride
        {
            get
            {
                if (!m_Ride.Exists())
                    m_Ride = RideID == Unit.INVALID_ID ? null : UnitManager.Get()?.GetUnit(RideID);
                return m_Ride;
            }
        }

        /// <summary>
        /// A null result isn't cached: while the ride is missing or the index is -1, each call
        /// tries again.
        /// </summary>
        internal RideAlongPassive.AttachPoint? Attach =>
            m_Attach ??= Ride?.GetPassive<RideAlongPassive>()?.m_AttachPoints.ElementAtOrDefault(AttachPointIndex);

        public bool IsValid() => Ride != null && Attach != null;

        public void SetRide(Unit? ride, RideAlongPassive.AttachPoint seat, bool dropIn)
        {
            Clear();
            DropIn = dropIn;
            RideAlongPassive.AttachPoint[] seats = ride?.GetPassive<RideAlongPassive>()?.m_AttachPoints ?? [];
            // Seats match by joint name, the last one winning; without a match the parameters stay
            // cleared, except for DropIn.
            AttachPointIndex = Array.FindLastIndex(seats, other => other.m_AttachJoint == seat.m_AttachJoint);
            if (AttachPointIndex >= 0)
            {
                RideID = ride!.GetID();
                m_Ride = ride;
                m_Attach = seat;
            }
        }

        public void Clear()
        {
            RideID = Unit.INVALID_ID;
            AttachPointIndex = -1;
            m_Ride = null;
            m_Attach = null;
        }
    }
}
