namespace Ironvale.Bench.Battle;

/// <summary>How much of each figure others hide on the screen, with all that it wears and holds, as it is posed and drawn.</summary>
internal sealed class FigureOutlines
{
    /// <summary>Pixels of the screen in each direction that are compared as one.</summary>
    private const float CELL = 2;

    /// <summary>Outlines so many cells apart seem to touch, as contours are drawn around them, and those that do so at so many cells join.</summary>
    private const int CONTOUR = 2, JOINT = 6;

    /// <summary>For each cell, the metres from the camera to the nearest figure, and which one that is.</summary>
    private readonly Dictionary<(int X, int Y), (float Distance, Unit Unit)> m_Seen = [];
    private readonly Dictionary<(int X, int Y), float> m_Cells = [];

    /// <returns>The hidden fraction of each figure, who hides most of it, and whether its contour joins that of another one.</returns>
    public List<(Unit Unit, float Hidden, Unit? By, bool IsJoined)> Compare(List<SoldierUnit> soldiers, Camera camera)
    {
        m_Seen.Clear();
        var cells = new List<(Unit Unit, (int X, int Y)[] Cells)>(soldiers.Count);
        foreach (SoldierUnit soldier in soldiers)
        {
            m_Cells.Clear();

            // The first model is the figure's own. What follows are riders and effects.
            if (soldier.Object.GetBelow<SkinnedRenderer>() is { } model)
                Draw(model, camera);
            foreach (((int, int) cell, float distance) in m_Cells)
            {
                if (!m_Seen.TryGetValue(cell, out var nearest) || distance < nearest.Distance)
                    m_Seen[cell] = (distance, soldier);
            }

            cells.Add((soldier, [.. m_Cells.Keys]));
        }

        return [.. cells.Where(static figure => figure.Cells.Length > 0).Select(figure =>
        {
            Unit[] covers = [.. figure.Cells.Select(cell => m_Seen[cell].Unit).Where(unit => unit != figure.Unit)];
            Unit? most = covers.GroupBy(static unit => unit).MaxBy(static group => group.Count())?.Key;
            return (figure.Unit, (float)covers.Length / figure.Cells.Length, most, figure.Cells.Count(cell => IsBesideOther(cell, figure.Unit)) > JOINT);
        })];
    }

    private static bool IsShown(Transform joint, ModelJoint rest) =>
        joint.Exists() && joint.Object.ActiveInTree && (rest.BuriedScale == 0 || joint.LocalScale.X > rest.BuriedScale);

    private bool IsBesideOther((int X, int Y) cell, Unit unit) =>
        IsOther(cell with { X = cell.X - CONTOUR }, unit) || IsOther(cell with { X = cell.X + CONTOUR }, unit)
        || IsOther(cell with { Y = cell.Y - CONTOUR }, unit) || IsOther(cell with { Y = cell.Y + CONTOUR }, unit);

    private bool IsOther((int X, int Y) cell, Unit unit) => m_Seen.TryGetValue(cell, out var seen) && seen.Unit != unit;

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private void Draw(SkinnedRenderer model, Camera camera)
    {
        if (model.Model is not { Whole: var mesh } || !model.Enabled || !model.Object.ActiveInTree)
            return;
        bool[] shown = [.. model.Joints.Zip(model.Model.Joints, IsShown)];
        Transform eye = camera.Transform;
        Vector3[] points = [.. model.Points.Select(point =>
            (camera.ToScreen(point) / CELL) with { Z = Vector3.Dot(point - eye.Position, eye.Forward) })];
        foreach (int[] face in mesh.Triangles().Chunk(3))
        {
            if (shown[(int)mesh.Uv2[face[0]].X])
                Draw(points[face[0]], points[face[1]], points[face[2]]);
        }
    }

    /// <summary>Faces are small enough to lie at the distance of their middle.</summary>
    private void Draw(Vector3 one, Vector3 two, Vector3 three)
    {
        Vector2 a = new(one.X, one.Y), b = new(two.X, two.Y), c = new(three.X, three.Y);
        float area = Cross(b - a, c - a), distance = (one.Z + two.Z + three.Z) / 3;
        if (area == 0)
            return;
        Vector2 from = Vector2.Min(a, Vector2.Min(b, c)), to = Vector2.Max(a, Vector2.Max(b, c));
        for (int y = (int)MathF.Ceiling(from.Y); y <= to.Y; y++)
        {
            for (int x = (int)MathF.Ceiling(from.X); x <= to.X; x++)
            {
                var at = new Vector2(x, y);
                float least = MathF.Min(Cross(b - at, c - at) / area, MathF.Min(Cross(c - at, a - at) / area, Cross(a - at, b - at) / area));
                if (least >= 0 && distance < m_Cells.GetValueOrDefault((x, y), float.PositiveInfinity))
                    m_Cells[(x, y)] = distance;
            }
        }
    }
}
