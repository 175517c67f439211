using System.Runtime.CompilerServices;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>What the player sees of a building's model, in a grid as large as the building on the screen.</summary>
internal sealed class SeenSurface
{
    /// <summary>Cells in each direction.</summary>
    public const int GRID = 40;

    private static readonly Vector3 s_Right = Vector3.Normalize(Vector3.Cross(GameView.TowardsCamera, Vector3.UnitY)),
        s_Up = Vector3.Cross(s_Right, GameView.TowardsCamera);

    private static readonly ConditionalWeakTable<Model, Task<SeenSurface>> s_Known = [];

    private readonly Mesh m_Mesh;
    private readonly Vector2 m_Corner, m_Cell;
    private readonly SurfacePoint?[,] m_Points = new SurfacePoint?[GRID, GRID];
    private readonly float[,] m_Nearness = new float[GRID, GRID];

    /// <param name="without">The index of a joint whose part doesn't count.</param>
    public SeenSurface(Mesh mesh, int without = -1)
    {
        m_Mesh = mesh;
        Vector2[] shown = [.. mesh.Vertices.Select(Project)];
        m_Corner = shown.Aggregate(Vector2.Min);
        m_Cell = Vector2.Max((shown.Aggregate(Vector2.Max) - m_Corner) / GRID, new Vector2(.001f));
        foreach (int[] face in mesh.Triangles().Chunk(3))
        {
            if (without < 0 || (int)mesh.Uv2[face[0]].X != without)
                Draw(face, shown[face[0]], shown[face[1]], shown[face[2]]);
        }
    }

    /// <summary>Null where the building isn't.</summary>
    public SurfacePoint? this[int x, int y] => m_Points[x, y];

    /// <summary>Returns null until it has been found out. The flag of a building doesn't count: it waves, see <see cref="FurlingFlag"/>.</summary>
    public static SeenSurface? Of(Model model)
    {
        Task<SeenSurface> surface = s_Known.GetValue(model, static model => Task.Run(() => Draw(model)));
        return surface.IsCompletedSuccessfully ? surface.Result : null;
    }

    /// <summary>Whether the building is between the camera and a place, and by more than so many metres.</summary>
    /// <param name="place">In the space of the model.</param>
    /// <param name="gap">In metres.</param>
    public bool Hides(Vector3 place, float gap)
    {
        Vector2 cell = (Project(place) - m_Corner) / m_Cell;
        return cell is { X: >= 0 and < GRID, Y: >= 0 and < GRID } && m_Points[(int)cell.X, (int)cell.Y] != null
            && m_Nearness[(int)cell.X, (int)cell.Y] > Vector3.Dot(place, GameView.TowardsCamera) + gap;
    }

    /// <summary>Follows a straight way until it is well behind the surface, and returns what is seen there and where that faces.</summary>
    /// <param name="from">In the space of the model.</param>
    /// <param name="breadth">How many metres the surface must go on to all sides. Poles and edges don't.</param>
    public (Vector3 Place, Vector3 Facing)? Meet(Vector3 from, Vector3 to, float breadth)
    {
        const int STEPS = 40;
        const float INSIDE = .35f;
        for (int i = 0; i <= STEPS; i++)
        {
            Vector3 place = Vector3.Lerp(from, to, (float)i / STEPS);
            Vector2 cell = (Project(place) - m_Corner) / m_Cell;
            if (!Hides(place, INSIDE) || m_Points[(int)cell.X, (int)cell.Y] is not { } met || !GoesOn((int)cell.X, (int)cell.Y, breadth))
                continue;
            Vector3 facing = met.FacingOn(m_Mesh);
            return (met.On(m_Mesh), Vector3.Dot(facing, GameView.TowardsCamera) < 0 ? -facing : facing);
        }

        return null;
    }

    /// <summary>Whether something flat can lie there: the surface fills the whole square around a place, in one plane, and nothing is before it.</summary>
    /// <param name="place">In the space of the model, on its surface.</param>
    /// <param name="reach">Half the width of the square, in metres.</param>
    public bool IsFlat(Vector3 place, Vector3 facing, float reach)
    {
        const float UNEVEN = .12f;
        Vector3 right = Vector3.Normalize(Vector3.Cross(MathF.Abs(facing.Y) > .9f ? Vector3.UnitX : Vector3.UnitY, facing)), up = Vector3.Cross(facing, right);
        for (int x = -1; x <= 1; x++)
        {
            for (int y = -1; y <= 1; y++)
            {
                Vector2 cell = (Project(place + (right * x + up * y) * reach) - m_Corner) / m_Cell;
                if (cell is not { X: >= 0 and < GRID, Y: >= 0 and < GRID } || m_Points[(int)cell.X, (int)cell.Y] is not { } met
                    || MathF.Abs(Vector3.Dot(met.On(m_Mesh) - place, facing)) > UNEVEN)
                    return false;
            }
        }

        return true;
    }

    /// <summary>Whether the surface goes on to all sides of a cell.</summary>
    private bool GoesOn(int x, int y, float breadth)
    {
        const float STEP = 1;
        int aside = (int)MathF.Ceiling(breadth / m_Cell.X), up = (int)MathF.Ceiling(breadth / m_Cell.Y);
        return Reaches(x - aside, y) && Reaches(x + aside, y) && Reaches(x, y - up) && Reaches(x, y + up);

        bool Reaches(int otherX, int otherY) => otherX is >= 0 and < GRID && otherY is >= 0 and < GRID && m_Points[otherX, otherY] != null
            && MathF.Abs(m_Nearness[otherX, otherY] - m_Nearness[x, y]) < STEP;
    }

    private static SeenSurface Draw(Model model) =>
        new(model.Whole, model.Joints.ToList().FindIndex(static joint => joint.Name == FurlingFlag.JOINT));

    private static Vector2 Project(Vector3 place) => new(Vector3.Dot(place, s_Right), Vector3.Dot(place, s_Up));

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private void Draw(int[] face, Vector2 a, Vector2 b, Vector2 c)
    {
        float area = Cross(b - a, c - a);
        if (MathF.Abs(area) < 1e-6f)
            return;
        Vector2 from = (Vector2.Min(a, Vector2.Min(b, c)) - m_Corner) / m_Cell, to = (Vector2.Max(a, Vector2.Max(b, c)) - m_Corner) / m_Cell;
        for (int y = (int)from.Y; y <= to.Y && y < GRID; y++)
        {
            for (int x = (int)from.X; x <= to.X && x < GRID; x++)
            {
                Vector2 at = m_Corner + new Vector2(x + .5f, y + .5f) * m_Cell;
                var weights = new Vector3(Cross(b - at, c - at), Cross(c - at, a - at), Cross(a - at, b - at));
                weights /= area;
                if (MathF.Min(weights.X, MathF.Min(weights.Y, weights.Z)) >= 0)
                    See(x, y, new SurfacePoint(face[0], face[1], face[2], weights));
            }
        }
    }

    private void See(int x, int y, SurfacePoint point)
    {
        float nearness = Vector3.Dot(point.On(m_Mesh), GameView.TowardsCamera);
        if (m_Points[x, y] != null && nearness <= m_Nearness[x, y])
            return;
        m_Points[x, y] = point;
        m_Nearness[x, y] = nearness;
    }
}
