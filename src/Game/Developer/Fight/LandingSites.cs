namespace Ironvale.Game.Developer;

/// <summary>Chooses where the scripted attacker drops its squads: on one side of the base, and later near its own troops.</summary>
internal sealed class LandingSites
{
    /// <summary>Tiles from the origin within which every map lies.</summary>
    private const int MAP_RADIUS = 48;

    /// <summary>How far from the middle of the base the first squad would like to land.</summary>
    private const float APPROACH_DISTANCE = 18;

    /// <summary>Keeps squads from landing on top of each other.</summary>
    private const float SCATTER = 3;

    private Vector3? m_Side;

    /// <returns>Null when the squad can't land anywhere.</returns>
    public Vector3? Choose(SoldierData squad)
    {
        m_Side ??= GetCentre(Team.Defender)
            + Vector3.Transform(new Vector3(0, 0, APPROACH_DISTANCE), Maths.Euler(0, Rng.Shared.Float(0, 360), 0));
        Vector3 wish = (GetCentre(Team.Attacker) ?? m_Side ?? Vector3.Zero) + (Rng.Shared.InSphere() * SCATTER);
        DeployZoneManager zones = DeployZoneManager.Get()!;
        foreach (Vector3 spot in GetOpenGround(zones, squad.m_DeployElement).OrderBy(spot => Util.SqrDistanceXZ(spot, wish)))
        {
            if (zones.CheckDropZone(spot, squad, out _))
                return spot;
        }

        return null;
    }

    private static IEnumerable<Vector3> GetOpenGround(DeployZoneManager zones, MovementElement element) =>
        from x in Enumerable.Range(-MAP_RADIUS, 2 * MAP_RADIUS)
        from z in Enumerable.Range(-MAP_RADIUS, 2 * MAP_RADIUS)
        let tile = new TileManager.Tile(x, z)
        where zones.GetDeployableState(tile, element, freeDeploy: false) == DeployableState.Deployable
        select tile.GetPosition(0);

    /// <returns>Null if no unit of the team is alive.</returns>
    public static Vector3? GetCentre(Team team)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(team);
        List<Unit> units = query.Query(0);
        return units.Count == 0 ? null : units.Aggregate(Vector3.Zero, static (sum, unit) => sum + unit.GetPosition()) / units.Count;
    }
}
