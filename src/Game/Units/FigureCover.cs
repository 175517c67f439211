namespace Ironvale.Game;

/// <summary>Notices when buildings hide a figure, which is then seen through them.</summary>
public sealed class FigureCover(Unit unit)
{
    /// <summary>Metres by which a building is in front of a figure: its steps and porches aren't.</summary>
    private const float GAP = .4f;

    /// <summary>Half of the width of people without their weapons, as a fraction of their height; and of vehicles, as one of their width.</summary>
    private const float PERSON = .24f, HULL = .4f;

    /// <summary>The place of each foot, as a fraction of half the width.</summary>
    private const float STRIDE = .6f;

    /// <summary>
    /// The hidden fraction of its body from which on it is seen through the building, and below which it no longer is. Somebody of
    /// whom only the legs are hidden is behind it at first sight.
    /// </summary>
    private const float LOST = .4f, FOUND = .3f;

    /// <summary>Spots from the feet to the head: to the right in halves of the width, and upwards in fractions of the height.</summary>
    private static readonly Vector2[] s_Spots =
    [
        new(-.6f, .03f), new(0, .03f), new(.6f, .03f),
        new(-.6f, .8f), new(0, .8f), new(.6f, .8f),
        new(-.6f, .55f), new(0, .55f), new(.6f, .55f),
        new(-.6f, .4f), new(0, .4f), new(.6f, .4f),
        new(-.6f, .25f), new(0, .25f), new(.6f, .25f),
    ];

    /// <summary>The fraction of its body that buildings hide.</summary>
    public float Share { get; private set; }

    /// <summary>Whether buildings hide so much of it that it has to be seen through them.</summary>
    public bool IsHidden { get; private set; }

    /// <summary>The buildings that hide a part of it.</summary>
    public List<BuildingUnit> Hiding { get; } = [];

    public void Look(List<Unit> near)
    {
        if (BraskUtil.GetMainCamera()?.Transform is not { } eye)
            return;
        int hidden = 0;
        Hiding.Clear();
        foreach (Unit other in near)
        {
            if (other is not BuildingUnit building || BraskUtil.IsWall(building) || FindNear(building, unit.GetDrawnPosition()) is not { } surface)
                continue;
            int behind = FindBehind(surface, building, unit.GetDrawnPosition(), eye);
            hidden |= behind;
            if (behind != 0)
                Hiding.Add(building);
        }

        Share = ToShare(hidden);
        IsHidden = Share > (IsHidden ? FOUND : LOST);
    }

    /// <summary>Returns the fraction of the figure that a building would hide at a place, and whether its feet would be on the building's picture.</summary>
    public (float Share, bool IsOnto) Judge(BuildingUnit building, Vector3 foot)
    {
        if (BraskUtil.GetMainCamera()?.Transform is not { } eye || FindNear(building, foot) is not { } surface)
            return default;
        return (ToShare(FindBehind(surface, building, foot, eye)), IsOnto(surface, building, foot, eye));
    }

    /// <summary>Whether any of these buildings is between the camera and a place.</summary>
    public static bool IsBehind(List<BuildingUnit> buildings, Vector3 place)
    {
        if (BraskUtil.GetMainCamera()?.Transform is not { } eye)
            return false;
        foreach (BuildingUnit building in buildings)
        {
            if (IsNear(building, building.GetGridPosition() - place, 0) && FindSurface(building) is { } surface && Hides(surface, building, place, eye, GAP))
                return true;
        }

        return false;
    }

    private static float ToShare(int hidden) => (float)BitOperations.PopCount((uint)hidden) / s_Spots.Length;

    /// <summary>Half of the width of the figure's body.</summary>
    private float GetHalf() => BraskUtil.IsHuman(unit) ? unit.GetDrawHeight() * PERSON : unit.GetDrawWidth() * HULL;

    private (SeenSurface Seen, Matrix4x4 ToModel)? FindNear(BuildingUnit building, Vector3 foot) =>
        IsNear(building, building.GetGridPosition() - foot, unit.GetDrawHeight()) ? FindSurface(building) : null;

    /// <summary>
    /// Whether the building is seen where one of the feet would be, before or behind it: the figure would seem to stand in it or on its roof.
    /// </summary>
    private bool IsOnto((SeenSurface Seen, Matrix4x4 ToModel) surface, BuildingUnit building, Vector3 foot, Transform eye)
    {
        Vector3 stride = eye.Right * (GetHalf() * STRIDE);
        return Hides(surface, building, foot - stride, eye, float.NegativeInfinity) || Hides(surface, building, foot + stride, eye, float.NegativeInfinity);
    }

    /// <summary>Returns a bit for each spot that a building hides. None if it falls: figures would seem to stick in its roof.</summary>
    private int FindBehind((SeenSurface Seen, Matrix4x4 ToModel) surface, BuildingUnit building, Vector3 foot, Transform eye)
    {
        float height = unit.GetDrawHeight(), half = GetHalf();
        int hidden = 0;
        for (int i = 0; i < s_Spots.Length; i++)
        {
            Vector3 place = foot + eye.Right * (half * s_Spots[i].X) + Vector3.UnitY * (height * s_Spots[i].Y);
            hidden |= Hides(surface, building, place, eye, GAP) ? 1 << i : 0;
        }

        return hidden;
    }

    /// <summary>Whether a building may hide somebody of a height.</summary>
    /// <param name="apart">The way from them to the building.</param>
    private static bool IsNear(BuildingUnit building, Vector3 apart, float height) =>
        apart.Length() <= building.GetDimensions().X + building.GetExtents().Y + height
        && Vector3.Dot(apart, FigureBody.View) <= building.GetDimensions().Length() / 2
        && MathF.Abs(apart.X * FigureBody.View.Z - apart.Z * FigureBody.View.X) <= building.GetDimensions().Length() / 2 + height;

    /// <summary>Returns what is seen of a building that stands, and the way into the space of its model.</summary>
    private static (SeenSurface Seen, Matrix4x4 ToModel)? FindSurface(BuildingUnit building) =>
        !building.GetHealth().IsDead() && building.Model is { Enabled: true, Model: { } model } body && SeenSurface.Of(model) is { } seen
        && Matrix4x4.Invert(body.Transform.Matrix, out Matrix4x4 toModel)
            ? (seen, toModel)
            : null;

    private static bool Hides((SeenSurface Seen, Matrix4x4 ToModel) surface, BuildingUnit building, Vector3 place, Transform eye, float gap)
    {
        // The surface is known as seen from afar, so the look from the real camera is taken where it meets the building.
        Vector3 way = (eye.Position - place) / Vector3.Dot(eye.Position - place, GameView.TowardsCamera);
        float distance = MathF.Max(Vector3.Dot(building.GetGridPosition() - place, GameView.TowardsCamera), 0);
        return surface.Seen.Hides(Vector3.Transform(place + (way - GameView.TowardsCamera) * distance, surface.ToModel), gap);
    }
}
