namespace Ironvale.Game.UI;

/// <summary>
/// The figures on which a bar would seem to be their own: it keeps off the faces of others, and isn't shown on a flyer of the other side, or right
/// above it. The bars of buildings also keep off the bodies of the player's people where there is room.
/// </summary>
internal static class BarObstacles
{
    /// <summary>Where a face is, and its width and height, as fractions of the figure's height.</summary>
    private const float FACE_MIDDLE = .74f, FACE_WIDTH = .5f, FACE_HEIGHT = .46f;

    /// <summary>What hats add to the height of a body, as a fraction of it.</summary>
    private const float HAT = .25f;

    /// <summary>A flyer's body, as a fraction of its drawn width: between rotors and wings, a bar is no nuisance.</summary>
    private const float FLYER_WIDTH = .7f;

    /// <summary>Metres above a flyer's hull for its rotor and its own bar.</summary>
    private const float BAR_ROOM = 2.6f;

    /// <summary>Metres. Birds are too small to be mistaken.</summary>
    private const float LEAST_FLYER = 1;

    /// <summary>How often it looks for further faces where the last ones have pushed a bar.</summary>
    private const int MOST_ROUNDS = 4;

    private static readonly List<(Rect Face, Rect Body, Unit Unit)> s_People = [];
    private static readonly List<(Rect Place, Team Side)> s_Flyers = [];
    private static long s_Frame = -1;

    static BarObstacles() => Host.OnReset(static () => s_Frame = -1);

    /// <summary>Whether a flyer of the other side is there.</summary>
    public static bool IsOnFlyer(Rect bar, Team side)
    {
        Update();
        foreach ((Rect place, Team flyerSide) in s_Flyers)
        {
            if (flyerSide != side && place.Overlaps(bar))
                return true;
        }

        return false;
    }

    /// <summary>Whether somebody's face is there.</summary>
    public static bool IsOnFace(Rect sign)
    {
        Update();
        foreach ((Rect face, _, _) in s_People)
        {
            if (face.Overlaps(sign))
                return true;
        }

        return false;
    }

    /// <param name="bar">Where it would be, in pixels.</param>
    /// <param name="owner">Whose bar it is.</param>
    /// <param name="most">How far it may move to the side and up, and down onto a building.</param>
    /// <returns>A way off one face after the other; null if that is too far.</returns>
    public static Vector2? GetWayOffFaces(Rect bar, Unit? owner, Vector2 most)
    {
        Update();
        return (owner is BuildingUnit ? GetWayOff(bar, owner, most, areBodies: true) : null) ?? GetWayOff(bar, owner, most, areBodies: false);
    }

    private static Vector2? GetWayOff(Rect bar, Unit? owner, Vector2 most, bool areBodies)
    {
        Vector2 way = Vector2.Zero;
        for (int round = 0; round < MOST_ROUNDS; round++)
        {
            if (PassPeople(bar, owner, most, way, areBodies) is not { } passed)
                return null;
            if (passed == way)
                break;
            way = passed;
        }

        return MathF.Abs(way.X) <= most.X && MathF.Abs(way.Y) <= most.Y ? way : null;
    }

    /// <summary>Looks at each face or body once. One that it has passed may be in the way again after the next.</summary>
    private static Vector2? PassPeople(Rect bar, Unit? owner, Vector2 most, Vector2 way, bool areBodies)
    {
        foreach ((Rect head, Rect body, Unit unit) in s_People)
        {
            Rect place = bar.Move(way), face = areBodies ? body : head;
            if (unit == owner || !face.Overlaps(place))
                continue;

            // It never turns back, or it might return to a face that it has left.
            bool isLeft = way.X == 0 ? place.Center.X < face.Center.X : way.X < 0;
            float aside = isLeft ? face.X - place.Right : face.Right - place.X, up = face.Top - place.Y, down = face.Y - place.Top;
            float rise = way.Y < 0 || (way.Y == 0 && owner is BuildingUnit && -down < up) ? down : up;
            bool canAside = MathF.Abs(way.X + aside) <= most.X;
            if (!canAside && MathF.Abs(way.Y + rise) > most.Y)
                return null;
            way += canAside && MathF.Abs(aside) < MathF.Abs(rise) ? new Vector2(aside, 0) : new Vector2(0, rise);
        }

        return way;
    }

    /// <summary>Looks through the soldiers once a frame.</summary>
    private static void Update()
    {
        if (s_Frame == Time.FrameCount)
            return;
        s_Frame = Time.FrameCount;
        s_People.Clear();
        s_Flyers.Clear();
        if (!FigureLook.IsSeen || Camera.Main is not { } camera)
            return;
        foreach (SoldierUnit? unit in UnitManager.Get()?.GetAllSoldiers() ?? [])
        {
            if (unit == null || unit.GetHealth().IsDead())
                continue;
            if (unit.GetData().m_MoveType == MoveType.Air && unit.GetExtents().Y > LEAST_FLYER)
                s_Flyers.Add((GetFlyer(unit, camera), unit.GetTeam()));
            if (BraskUtil.IsHuman(unit) && !unit.IsInVehicle())
                AddPerson(unit, camera);
        }
    }

    private static void AddPerson(Unit unit, Camera camera)
    {
        Rect face = GetFace(unit, camera), body = face;
        if (unit.GetTeam() == Team.Attacker)
        {
            float foot = camera.ToScreen(unit.GetDrawnPosition()).Y;
            body = new Rect(face.X, foot, face.Width, (face.Top - foot) * (1 + HAT));
        }

        s_People.Add((face, body, unit));
    }

    private static Rect GetFace(Unit unit, Camera camera)
    {
        float height = unit.GetDrawHeight();
        Vector3 middle = unit.GetDrawnPosition() + Vector3.UnitY * (height * FACE_MIDDLE);
        Vector3 half = (camera.Transform.Right * FACE_WIDTH + camera.Transform.Up * FACE_HEIGHT) * (height / 2);
        Vector3 low = camera.ToScreen(middle - half), high = camera.ToScreen(middle + half);
        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private static Rect GetFlyer(Unit unit, Camera camera)
    {
        Vector3 foot = unit.GetDrawnPosition(), side = camera.Transform.Right * (unit.GetDrawWidth() * FLYER_WIDTH / 2);
        Vector3 low = camera.ToScreen(foot), top = camera.ToScreen(foot + Vector3.UnitY * (unit.GetExtents().Y * unit.GetDrawScale() + BAR_ROOM));
        float half = camera.ToScreen(foot + side).X - low.X;
        return new Rect(low.X - half, low.Y, 2 * half, top.Y - low.Y);
    }
}
