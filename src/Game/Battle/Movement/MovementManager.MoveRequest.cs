/*
 * Keeps one unit's search parameters and the result of its latest search, while the manager
 * decides when to search and answer. Reset must come before Search, which may run again in later
 * frames until the request is answered or no longer wanted.
 */
namespace Ironvale.Game;

public sealed partial class MovementManager
{
    /// <summary>One unit's pending request for a destination. Instances are reused.</summary>
    private sealed class MoveRequest
    {
        private Vector2 m_AttackTarget;
        private bool m_GetCloseToTarget;
        private float m_SearchSize;
        private int m_Fails;

        public Unit Unit { get; private set; } = null!;

        /// <summary>Zero when the last search failed.</summary>
        public Vector2 FoundPos { get; private set; }

        /// <summary>Squared, from the unit to the spot found.</summary>
        public float Distance => Util.SqrDistance2(FoundPos, Util.Vector3To2(Unit.GetPosition()));

        public bool IsWanted => Unit.Exists() && Unit.IsMoving();

        public void Reset(Unit unit, Vector2 attackTarget, bool getCloseToTarget, float searchSize)
        {
            Unit = unit;
            m_AttackTarget = attackTarget;
            m_GetCloseToTarget = getCloseToTarget;
            m_SearchSize = searchSize;
            // Replacing a pending request also passes through here, so the unit regains all its
            // attempts.
            m_Fails = 0;
        }

        public bool Search()
        {
            bool found = CombatDestinationFind.RequestCombatMove(Unit, m_AttackTarget, 0, m_SearchSize, m_GetCloseToTarget, out Vector2 spot);
            FoundPos = spot;
            // Failures add up without having to be consecutive: a spot found but lost to a nearer
            // unit leaves the count as it is, so fail, clash, fail, fail reaches 3.
            m_Fails += found ? 0 : 1;
            return found;
        }

        public bool Failed() => m_Fails >= MAX_FAILS;

        public override string ToString() => $"MoveRequest({Unit.Name}, {FoundPos}, {Distance})";
    }
}
