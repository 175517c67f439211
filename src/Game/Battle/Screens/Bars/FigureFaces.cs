namespace Ironvale.Game.UI;

/// <summary>Keeps bars off the faces of others, who would seem to own them.</summary>
internal static class FigureFaces
{
    /// <summary>Where a face is, and its width and height, as fractions of the figure's height.</summary>
    private const float MIDDLE = .74f, WIDTH = .5f, HEIGHT = .46f;

    private static readonly List<(Rect Place, Unit Unit)> s_Faces = [];
    private static long s_Frame = -1;

    static FigureFaces() => Host.OnReset(static () => s_Frame = -1);

    /// <param name="bar">Where it would be, in pixels.</param>
    /// <param name="owner">Whose bar it is.</param>
    /// <param name="most">How far it may move to the side and up, and down onto a building.</param>
    /// <returns>A way off one face after the other; null if that is too far.</returns>
    public static Vector2? GetWayOff(Rect bar, Unit? owner, Vector2 most)
    {
        if (s_Frame != Time.FrameCount)
            Update();
        Vector2 way = Vector2.Zero;
        foreach ((Rect face, Unit unit) in s_Faces)
        {
            Rect place = bar.Move(way);
            if (unit == owner || !face.Overlaps(place))
                continue;
            float aside = place.Center.X < face.Center.X ? face.X - place.Right : face.Right - place.X;
            float up = face.Top - place.Y, down = face.Y - place.Top, rise = owner is BuildingUnit && -down < up ? down : up;
            bool canAside = MathF.Abs(way.X + aside) <= most.X;
            if (!canAside && MathF.Abs(way.Y + rise) > most.Y)
                return null;
            way += canAside && MathF.Abs(aside) < MathF.Abs(rise) ? new Vector2(aside, 0) : new Vector2(0, rise);
        }

        return MathF.Abs(way.X) <= most.X && MathF.Abs(way.Y) <= most.Y ? way : null;
    }

    private static void Update()
    {
        s_Frame = Time.FrameCount;
        s_Faces.Clear();
        if (Host.Options.Headless || Camera.Main is not { } camera)
            return;
        foreach (SoldierUnit? unit in UnitManager.Get()?.GetAllSoldiers() ?? [])
        {
            if (unit != null && BraskUtil.IsHuman(unit) && !unit.GetHealth().IsDead() && !unit.IsInVehicle())
                s_Faces.Add((GetFace(unit, camera), unit));
        }
    }

    private static Rect GetFace(Unit unit, Camera camera)
    {
        float height = unit.GetDrawHeight();
        Vector3 middle = unit.GetDrawnPosition() + Vector3.UnitY * (height * MIDDLE);
        Vector3 half = (camera.Transform.Right * WIDTH + camera.Transform.Up * HEIGHT) * (height / 2);
        Vector3 low = camera.ToScreen(middle - half), high = camera.ToScreen(middle + half);
        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
