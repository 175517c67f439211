namespace Ironvale.Game;

/// <summary>Notices when buildings hide a part of a figure, whose contour is then drawn on them.</summary>
internal sealed class FigureCover(Unit unit)
{
    /// <summary>Who is hidden at so many of the spots has a contour on buildings, and who comes out no longer has it below the other.</summary>
    private const int LOST = 2, FOUND = 1;

    /// <summary>Metres by which a building is in front of a figure: its steps and porches aren't.</summary>
    private const float GAP = .4f;

    /// <summary>Half of the width of people without their weapons, as a fraction of their height; and of vehicles, as one of their width.</summary>
    private const float PERSON = .24f, HULL = .4f;

    /// <summary>Spots from the knees to the head: to the right in halves of the width, and upwards in fractions of the height.</summary>
    private static readonly Vector2[] s_Spots =
    [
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
                hidden |= FindBehind(building, eye);
        }

        int count = BitOperations.PopCount((uint)hidden);
        IsHidden = count >= (IsHidden ? FOUND : LOST);
        Share = (float)count / s_Spots.Length;
    }

    /// <summary>Whether any of these buildings is between the camera and a place.</summary>
    public static bool IsBehind(List<BuildingUnit> buildings, Vector3 place)
    {
        if (BraskUtil.GetMainCamera()?.Transform is not { } eye)
            return false;
        foreach (BuildingUnit building in buildings)
        {
            if (IsNear(building, building.GetGridPosition() - place, 0) && Hides(building, place, eye))
                return true;
        }

        return false;
    }

    /// <summary>Returns a bit for each spot that a building hides. None if it falls: figures would seem to stick in its roof.</summary>
    private int FindBehind(BuildingUnit building, Transform eye)
    {
        Vector3 foot = unit.GetDrawnPosition(), apart = building.GetGridPosition() - foot;
        float height = unit.GetDrawHeight(), half = BraskUtil.IsHuman(unit) ? height * PERSON : unit.GetDrawWidth() * HULL;
        if (!IsNear(building, apart, height))
            return 0;

        int hidden = 0;
        for (int i = 0; i < s_Spots.Length; i++)
        {
            Vector3 place = foot + eye.Right * (half * s_Spots[i].X) + Vector3.UnitY * (height * s_Spots[i].Y);
            hidden |= Hides(building, place, eye) ? 1 << i : 0;
        }

        return hidden;
    }

    /// <summary>Whether a building may hide somebody of a height.</summary>
    /// <param name="apart">The way from them to the building.</param>
    private static bool IsNear(BuildingUnit building, Vector3 apart, float height) =>
        apart.Length() <= building.GetDimensions().X + building.GetExtents().Y + height
        && Vector3.Dot(apart, FigureBody.View) <= building.GetDimensions().Length() / 2;

    private static bool Hides(BuildingUnit building, Vector3 place, Transform eye)
    {
        if (building.GetHealth().IsDead() || building.Model is not { Enabled: true, Model: { } model } body || SeenSurface.Of(model) is not { } surface)
            return false;

        // The surface is known as seen from afar, so the look from the real camera is taken where it meets the building.
        Vector3 way = (eye.Position - place) / Vector3.Dot(eye.Position - place, GameView.TowardsCamera);
        float distance = MathF.Max(Vector3.Dot(building.GetGridPosition() - place, GameView.TowardsCamera), 0);
        return surface.Hides(body.Transform.ToLocal(place + (way - GameView.TowardsCamera) * distance), GAP);
    }
}
