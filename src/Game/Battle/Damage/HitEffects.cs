namespace Ironvale.Game;

/// <summary>Shows where something is hit.</summary>
internal static class HitEffects
{
    /// <summary>
    /// The shares of a building's width and height over which the hits of shots are drawn, so that they don't pile up on one spot.
    /// </summary>
    private const float SPREAD = .6f, RISE = .5f;

    public static void Show(Template? effect, Vector3 position, Quaternion rotation, Unit? taker) =>
        FXManager.Spawn(effect, position, rotation, parent: null, autoLifetime: true, taker);

    /// <summary>Returns where a shot is seen to hit.</summary>
    /// <param name="place">Where it hits.</param>
    public static Vector3 GetPlace(Projectile shot, Unit? taker, Vector3 place)
    {
        const float GOLDEN = .618f, SILVER = .414f;
        if (!taker.Exists())
            return place;
        place += taker.GetCenterShift();
        if (taker is not BuildingUnit building || shot.GetWay() == Vector3.Zero)
            return place;
        int number = shot.Id & 255;
        place += Vector3.Cross(Vector3.UnitY, shot.GetWay()) * (Share(GOLDEN) * SPREAD * building.GetData().m_GridSize);
        place.Y += Share(SILVER) * RISE * building.GetExtents().Y;
        return StruckWall.Find(building, place, shot.GetWay()).Place;

        float Share(float step) => number * step % 1 - .5f;
    }
}
