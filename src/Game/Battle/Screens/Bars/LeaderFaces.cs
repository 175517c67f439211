namespace Ironvale.Game.UI;

/// <summary>Keeps bars off the faces of leaders, who would seem to own them.</summary>
internal static class LeaderFaces
{
    /// <summary>Where a face is, and its width and height, as fractions of the figure's height.</summary>
    private const float MIDDLE = .74f, WIDTH = .5f, HEIGHT = .46f;

    private static readonly List<(Rect Place, Unit Leader)> s_Faces = [];
    private static long s_Frame = -1;

    static LeaderFaces() => Host.OnReset(static () => s_Frame = -1);

    /// <param name="bar">Where it would be, in pixels.</param>
    /// <param name="owner">Whose bar it is.</param>
    /// <param name="most">How far it may move to the side and up.</param>
    /// <returns>The shortest way off the face; zero if that is too far.</returns>
    public static Vector2 GetWayOff(Rect bar, Unit? owner, Vector2 most)
    {
        if (s_Frame != Time.FrameCount)
            Update();
        foreach ((Rect face, Unit leader) in s_Faces)
        {
            if (leader == owner || !face.Overlaps(bar))
                continue;
            float aside = bar.Center.X < face.Center.X ? face.X - bar.Right : face.Right - bar.X, up = face.Top - bar.Y;
            if (MathF.Abs(aside) <= most.X && MathF.Abs(aside) < up)
                return new Vector2(aside, 0);
            return up <= most.Y ? new Vector2(0, up) : Vector2.Zero;
        }

        return Vector2.Zero;
    }

    private static void Update()
    {
        s_Frame = Time.FrameCount;
        s_Faces.Clear();
        if (Host.Options.Headless || Camera.Main is not { } camera)
            return;
        foreach (Unit? unit in UnitManager.Get()?.GetUnitList() ?? [])
        {
            if (unit is SoldierUnit && unit.GetData() is SoldierData soldier && soldier.IsLeader() && !unit.GetHealth().IsDead())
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
