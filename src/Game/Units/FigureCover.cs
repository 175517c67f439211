namespace Ironvale.Game;

/// <summary>Notices when buildings hide a part of a figure, whose contour is then drawn on them.</summary>
internal sealed class FigureCover(Unit unit)
{
    /// <summary>Who is hidden at so many of the spots has a contour on buildings, and who comes out no longer has it below the other.</summary>
    private const int LOST = 2, FOUND = 1;

    private const int FEET = 3;

    /// <summary>Metres by which a building is in front of a figure: its steps and porches aren't.</summary>
    private const float GAP = .4f;

    /// <summary>Half of the width of people without their weapons, as a fraction of their height; and of vehicles, as one of their width.</summary>
    private const float PERSON = .24f, HULL = .4f;

    /// <summary>
    /// Spots from the feet to the head: to the right in halves of the width, and upwards in fractions of the height. Who only lacks their feet, the
    /// first ones, has no contour on the building, but would seem to sit on it.
    /// </summary>
    private static readonly Vector2[] s_Spots =
    [
        new(-.6f, .03f), new(0, .03f), new(.6f, .03f),
        new(-.6f, .8f), new(0, .8f), new(.6f, .8f),
        new(-.6f, .55f), new(0, .55f), new(.6f, .55f),
        new(-.6f, .4f), new(0, .4f), new(.6f, .4f),
        new(-.6f, .25f), new(0, .25f), new(.6f, .25f),
    ];

    /// <summary>The fraction of it that buildings hide.</summary>
    public float Share { get; private set; }

    /// <summary>Whether buildings hide enough of it to draw its contour on them.</summary>
    public bool IsHidden { get; private set; }

    public void Look(List<Unit> near)
    {
        if (BraskUtil.GetMainCamera()?.Transform is not { } eye)
            return;
        int hidden = 0;
        foreach (Unit other in near)
        {
            if (other is BuildingUnit building && !BraskUtil.IsWall(building))
                hidden |= FindBehind(building, unit.GetDrawnPosition(), eye);
        }

        IsHidden = BitOperations.PopCount((uint)hidden >> FEET) >= (IsHidden ? FOUND : LOST);
        Share = (float)BitOperations.PopCount((uint)hidden) / s_Spots.Length;
    }

    /// <summary>Returns the fraction of the figure that a building would hide at a place.</summary>
    public float GetShare(BuildingUnit building, Vector3 foot) =>
        BraskUtil.GetMainCamera()?.Transform is { } eye ? (float)BitOperations.PopCount((uint)FindBehind(building, foot, eye)) / s_Spots.Length : 0;

    /// <summary>Whether any of these buildings is between the camera and a place.</summary>
    public static bool IsBehind(List<BuildingUnit> buildings, Vector3 place)
    {
        if (BraskUtil.GetMainCamera()?.Transform is not { } eye)
            return false;
        foreach (BuildingUnit building in buildings)
        {
            if (IsNear(building, building.GetGridPosition() - place, 0) && FindSurface(building) is { } surface && Hides(surface, building, place, eye))
                return true;
        }

        return false;
    }

    /// <summary>Returns a bit for each spot that a building hides. None if it falls: figures would seem to stick in its roof.</summary>
    private int FindBehind(BuildingUnit building, Vector3 foot, Transform eye)
    {
        Vector3 apart = building.GetGridPosition() - foot;
        float height = unit.GetDrawHeight(), half = BraskUtil.IsHuman(unit) ? height * PERSON : unit.GetDrawWidth() * HULL;
        if (!IsNear(building, apart, height))
            return 0;

        if (FindSurface(building) is not { } surface)
            return 0;
        int hidden = 0;
        for (int i = 0; i < s_Spots.Length; i++)
        {
            Vector3 place = foot + eye.Right * (half * s_Spots[i].X) + Vector3.UnitY * (height * s_Spots[i].Y);
            hidden |= Hides(surface, building, place, eye) ? 1 << i : 0;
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

    private static bool Hides((SeenSurface Seen, Matrix4x4 ToModel) surface, BuildingUnit building, Vector3 place, Transform eye)
    {
        // The surface is known as seen from afar, so the look from the real camera is taken where it meets the building.
        Vector3 way = (eye.Position - place) / Vector3.Dot(eye.Position - place, GameView.TowardsCamera);
        float distance = MathF.Max(Vector3.Dot(building.GetGridPosition() - place, GameView.TowardsCamera), 0);
        return surface.Seen.Hides(Vector3.Transform(place + (way - GameView.TowardsCamera) * distance, surface.ToModel), GAP);
    }
}
