namespace Ironvale.Game;

/// <summary>
/// Lets two comrades who stand change places, if their ways cross or if one blocks the way of the other: between a building and a crowd, nobody
/// gets past, and they would stay one before the other.
/// </summary>
internal static class FigureExchange
{
    /// <summary>Metres that both together have to save.</summary>
    private const float WORTH = 1.5f;

    /// <summary>Seen so many times as far apart as they just don't touch, a comrade may block the way.</summary>
    private const float CONTACT = 1.35f;

    /// <summary>Metres from its place at which a comrade has arrived.</summary>
    private const float ARRIVED = 1;

    /// <summary>Returns the comrade with whom to change places, or null.</summary>
    /// <param name="next">Where its way leads first.</param>
    /// <param name="isHeldUp">Whether it should have arrived long ago.</param>
    public static Unit? FindPartner(Unit unit, List<Unit> near, Vector3 next, bool isHeldUp)
    {
        Vector3 place = unit.GetDrawnPosition(), goal = unit.GetDrawnGoal();
        foreach (Unit other in near)
        {
            if (!IsComrade(unit, other))
                continue;
            Vector3 otherPlace = other.GetDrawnPosition(), otherGoal = other.GetDrawnGoal();
            float left = Util.DistanceXZ(otherPlace, otherGoal);
            float saved = Util.DistanceXZ(place, goal) + left - Util.DistanceXZ(place, otherGoal) - Util.DistanceXZ(otherPlace, goal);
            bool isBlocked = isHeldUp && left < ARRIVED && Util.DistanceXZ(otherPlace, next) < Util.DistanceXZ(place, next)
                && FigureBody.Of(unit).GetDistance(place - otherPlace, FigureBody.Of(other)) < CONTACT;
            if ((saved > WORTH || isBlocked) && unit.CanBeDrawnAt(otherGoal) && other.CanBeDrawnAt(goal))
                return other;
        }

        return null;
    }

    /// <summary>Whether a place is as good for the one as for the other. Who strikes by hand has to be at the same wall.</summary>
    private static bool IsComrade(Unit unit, Unit other) =>
        other is SoldierUnit && !other.IsMoving() && other.GetTeam() == unit.GetTeam() && BraskUtil.IsHuman(other) && !FigurePlaces.Ignores(unit, other)
        && IsLeader(unit) == IsLeader(other) && FigureStance.IsHandToHand(unit) == FigureStance.IsHandToHand(other)
        && (other.GetTarget() == unit.GetTarget() || !FigureStance.IsHandToHand(unit));

    private static bool IsLeader(Unit one) => one.GetData() is SoldierData soldier && soldier.IsLeader();
}
