/*
 * Picks the point where a squad should land. Choose collects the tiles open to the squad's
 * element, scores each with Rate and returns the best one that also passes the drop check for that
 * squad. It keeps no state and reads the field as Battlefield.Look last filled it, so Look has to
 * run first.
 */
using static Ironvale.Game.TileManager;

namespace Ironvale.Game.Developer;

/// <summary>Rates the open ground around a base for a landing.</summary>
internal sealed class LandingGround
{
    /// <summary>Tiles from the origin within which every map lies.</summary>
    private const int MAP_RADIUS = 48;

    private const int GRID = 2;

    /// <summary>Buildings this near are worth landing for.</summary>
    private const float REACH = 24;

    /// <summary>Squads that land on one spot are hit by one shell.</summary>
    private const float ELBOW_ROOM = 3;

    /// <summary>
    /// Prize and support each lie between 0 and 1, so full support outweighs the richest target.
    /// </summary>
    private const float FIRE_WEIGHT = 2, SUPPORT_WEIGHT = 2;

    /// <returns>Null when the squad can't land anywhere.</returns>
    public Vector3? Choose(SoldierData squad, Battlefield field)
    {
        DeployZoneManager zones = DeployZoneManager.Get()!;
        Unit[] buildings = [.. field.Enemies.Where(static enemy => Battlefield.GetRole(enemy) is not (null or BuildingRole.Wall or BuildingRole.Trap))];
        float health = buildings.Sum(static building => building.GetHealth().GetCurrentHealth());
        float guns = field.Enemies.Where(enemy => Battlefield.CanHit(enemy.GetData(), squad)).Sum(static enemy => enemy.GetData().m_DPS);
        // Sorting rates every spot before the first check, but the drop checks then stop at the
        // first success.
        foreach (Vector3 spot in GetOpenGround(zones, squad.m_DeployElement).OrderByDescending(Rate))
        {
            if (zones.CheckDropZone(spot, squad, out _))
                return spot;
        }

        return null;

        float Rate(Vector3 spot)
        {
            // Dividing by the total health gives a share; the floor of 1 avoids dividing by zero
            // when no building is left.
            float prize = buildings.Sum(building => building.GetHealth().GetCurrentHealth() * GetNearness(building.GetPosition(), spot)) / MathF.Max(health, 1);
            float support = field.Front is { } front ? GetNearness(front, spot) : 0;
            float crowd = field.Friends.Any(friend => Core.Util.DistanceXZ(friend.GetPosition(), spot) < ELBOW_ROOM) ? .1f : 0;
            return prize + (SUPPORT_WEIGHT * support) - (FIRE_WEIGHT * field.GetFire(spot, squad) / MathF.Max(guns, 1)) - crowd;
        }
    }

    /// <summary>
    /// Falls linearly from 1 on the spot to 0 at REACH: 6 metres give 0.75.
    /// </summary>
    private static float GetNearness(Vector3 place, Vector3 spot) => Maths.Clamp01(1 - (Core.Util.DistanceXZ(place, spot) / REACH));

    private static IEnumerable<Vector3> GetOpenGround(DeployZoneManager zones, MovementElement element)
    {
        for (int x = -MAP_RADIUS; x < MAP_RADIUS; x += GRID)
        {
            for (int z = -MAP_RADIUS; z < MAP_RADIUS; z += GRID)
            {
                var tile = new Tile(x, z);
                if (zones.GetDeployableState(tile, element, freeDeploy: false) == DeployableState.Deployable)
                    yield return tile.GetPosition(0);
            }
        }
    }
}
