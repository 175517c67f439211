using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Reaches the figures around a building that bursts, the nearest ones first and hardest.</summary>
internal static class Shockwave
{
    /// <summary>Metres beyond the walls, about twice as far as a soldier is drawn high.</summary>
    private const float REACH = 5.5f;

    /// <summary>Metres per second.</summary>
    private const float SPEED = 55;

    /// <summary>Seconds by which those at the same distance differ, and the share of the force that is left at the edge.</summary>
    private const float REACTION = .06f, LEFT = .5f;

    private static readonly List<Unit> s_Near = [];

    /// <param name="force">1 for that of an ordinary building. It reaches farther and faster with more.</param>
    public static void Spread(Unit building, float force)
    {
        if (!FigureLook.IsSeen || UnitManager.Get() is not { } units)
            return;
        float walls = building.GetHitBoxRadius(), reach = REACH * force;
        units.GetUnitsNear(building.GetPosition(), walls + reach, s_Near);
        foreach (Unit unit in s_Near)
        {
            Vector3 way = unit.GetDrawnPosition() - building.GetPosition();
            float share = MathF.Max(Util.MagnitudeXZ(way) - walls, 0) / reach;
            if (unit is BuildingUnit || unit.IsInVehicle() || unit.GetHealth().IsDead() || share > 1)
                continue;
            float delay = share * REACH / SPEED + REACTION * new FigureBearing(unit.GetID()).Phase;
            unit.ShowBlast(way, force * float.Lerp(1, LEFT, share), delay / (force * force));
        }
    }
}
