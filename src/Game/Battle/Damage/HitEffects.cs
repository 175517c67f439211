namespace Ironvale.Game;

/// <summary>Shows where something is hit.</summary>
internal static class HitEffects
{
    /// <summary>
    /// The shares of a building's width and height over which shots and streams are drawn to strike, so that they don't pile up on one spot.
    /// </summary>
    private const float SPREAD = .6f, RISE = .5f;

    public static void Show(Template? effect, Vector3 position, Quaternion rotation, Unit? taker) =>
        FXManager.Spawn(effect, position, rotation, parent: null, autoLifetime: true, taker);

    /// <summary>Shows how somebody strikes, around them and towards whom they strike.</summary>
    public static void ShowSwing(Template? effect, Unit striker, Unit target)
    {
        Vector3 way = target.GetDrawnPosition() - striker.GetDrawnPosition();
        if (Util.NormalizeXZ(ref way) > Util.EPSILON)
            Show(effect, striker.GetDrawnCenter(), Maths.Look(way, Vector3.UnitY), striker);
    }

    /// <summary>Returns where a shot is seen to hit.</summary>
    /// <param name="place">Where it hits.</param>
    public static Vector3 GetPlace(Projectile shot, Unit? taker, Vector3 place)
    {
        if (!taker.Exists())
            return place;
        place += taker.GetCenterShift();
        return taker is BuildingUnit building && shot.GetWay() != Vector3.Zero ? FindWall(building, place, shot.GetWay(), shot).Place : place;
    }

    /// <summary>Returns where something is seen to strike a building, and where the wall faces there.</summary>
    /// <param name="way">Where it goes; level, and a metre long.</param>
    /// <param name="striker">Each one strikes another place.</param>
    public static (Vector3 Place, Vector3 Facing) FindWall(BuildingUnit building, Vector3 place, Vector3 way, EngineObject striker)
    {
        const float GOLDEN = .618f, SILVER = .414f;
        int number = striker.Id & 255;
        place += Vector3.Cross(Vector3.UnitY, way) * (Share(GOLDEN) * SPREAD * building.GetData().m_GridSize);
        place.Y += Share(SILVER) * RISE * building.GetExtents().Y;
        return StruckWall.Find(building, place, way);

        float Share(float step) => number * step % 1 - .5f;
    }
}
