namespace Ironvale.Engine;

/// <summary>
/// Finds fewer faces that look the same from afar: collapses edges, the least visible ones first. Faces keep to their joints.
/// </summary>
internal sealed partial class MeshSimplifier
{
    /// <summary>The largest change, in pixels⁴: an area × the square of the distance by which it moves, and the square of a lost area.</summary>
    private const double TOLERANCE = 70;

    /// <summary>In square pixels: how much the place of a point counts beside the surface around it.</summary>
    private const double POINT_WEIGHT = 2;

    /// <summary>Colours that differ less don't form a seam.</summary>
    private const float SLIGHT_CONTRAST = .1f;

    /// <summary>In square metres: too small to have a direction.</summary>
    private const float TINY = 1e-9f;

    /// <summary>The cosine of the angle by which a face may turn.</summary>
    private const float LARGEST_TURN = .2f;

    private readonly Dictionary<(Vector3, int), Point> m_Points = [];
    private readonly List<Face> m_Faces = [];
    private readonly PriorityQueue<Collapse, double> m_Queue = new();
    private readonly double m_Tolerance;

    /// <summary>Keeps thin things, whose surface is small, from becoming much shorter.</summary>
    private readonly double m_PointWeight;

    private MeshSimplifier(IReadOnlyList<Corner> corners, float resolution)
    {
        m_Tolerance = TOLERANCE / Math.Pow(resolution, 4);
        m_PointWeight = POINT_WEIGHT / (resolution * resolution);
        for (int i = 0; i < corners.Count; i += 3)
        {
            Point a = PointOf(corners[i]), b = PointOf(corners[i + 1]), c = PointOf(corners[i + 2]);
            if (a != b && b != c && c != a)
                m_Faces.Add(new Face([a, b, c], [corners[i], corners[i + 1], corners[i + 2]]));
        }
    }

    private readonly record struct Collapse(Point From, Point To, int Versions, Vector3 Position, double Loss);

    /// <param name="corners">Three for each face.</param>
    /// <param name="resolution">In pixels per metre.</param>
    public static List<Corner> Simplify(IReadOnlyList<Corner> corners, float resolution)
    {
        var simplifier = new MeshSimplifier([.. corners.Where(static corner => corner.KeptFrom == null)], resolution);
        simplifier.Measure();
        simplifier.CollapseAll();
        return
        [
            .. simplifier.m_Faces.Where(static face => face.IsVisible).SelectMany(static face => face.Finish()),
            .. corners.Where(corner => corner.KeptFrom <= resolution),
        ];
    }

    private Point PointOf(Corner corner)
    {
        Vector3 position = new(MathF.Round(corner.Position.X, 4), MathF.Round(corner.Position.Y, 4), MathF.Round(corner.Position.Z, 4));
        if (!m_Points.TryGetValue((position, corner.Joint), out Point? point))
            m_Points[(position, corner.Joint)] = point = new Point(corner) { Shape = Quadric.Of(corner.Position, m_PointWeight) };
        return point;
    }

    private void Measure()
    {
        foreach (Face face in m_Faces)
        {
            Vector3 normal = face.Normal;
            float area = normal.Length() / 2;
            if (area < TINY)
                continue;
            normal /= area * 2;
            for (int i = 0; i < 3; i++)
            {
                Point a = face.Points[i], b = face.Points[(i + 1) % 3];
                a.Shape += Quadric.Of(normal, a.Position, area);
                Vector3 edge = b.Position - a.Position;
                float seam = SeamOf(face, a, b);
                if (seam == 0 || edge.LengthSquared() < TINY)
                    continue;
                Quadric border = Quadric.Of(Vector3.Normalize(Vector3.Cross(edge, normal)), a.Position, edge.LengthSquared() * seam);
                a.Shape += border;
                b.Shape += border;
            }
        }
    }

    /// <summary>Returns how much it would be seen if an edge moved across the surface: from 0 to 1, the latter at the rim of a sheet.</summary>
    private static float SeamOf(Face face, Point a, Point b)
    {
        float seam = 1;
        foreach (Face other in a.Faces)
        {
            if (other == face || !other.Points.Contains(b))
                continue;
            if (Vector3.Dot(Vector3.Normalize(other.Normal), Vector3.Normalize(face.Normal)) < -.9f)
                return 1;
            float contrast = Vector3.Distance(face.Colour, other.Colour);
            seam = MathF.Min(seam, face.Glows != other.Glows ? 1 : MathF.Max(contrast - SLIGHT_CONTRAST, 0));
        }

        return seam;
    }

    private void CollapseAll()
    {
        foreach (Point point in m_Points.Values)
            Enqueue(point);
        while (m_Queue.TryDequeue(out Collapse collapse, out _))
        {
            bool isCurrent = collapse.Versions == collapse.From.Version + collapse.To.Version && collapse.From.Faces.Count > 0 && collapse.To.Faces.Count > 0;
            if (isCurrent && !TurnsFaces(collapse))
                Apply(collapse);
        }
    }

    private void Enqueue(Point point)
    {
        foreach (Point other in point.Faces.SelectMany(static face => face.Points).Distinct())
        {
            if (other == point)
                continue;
            Quadric shape = point.Shape + other.Shape;
            Vector3 position = shape.FindMinimum();
            double cost = shape.At(position);
            if (cost > m_Tolerance)
                continue;
            double loss = point.Loss + other.Loss + LossOf(point, other, position);
            cost += loss * loss;
            if (cost <= m_Tolerance)
                m_Queue.Enqueue(new Collapse(other, point, point.Version + other.Version, position, loss), cost);
        }
    }

    /// <summary>Returns by how many square metres the surface shrinks. Brims, poles and blades can vanish without moving much of it.</summary>
    private static double LossOf(Point a, Point b, Vector3 position)
    {
        double before = 0, after = 0;
        foreach (Face face in a.Faces)
        {
            before += face.Normal.Length();
            after += face.Points.Contains(b) ? 0 : face.NormalWith(a, position).Length();
        }

        foreach (Face face in b.Faces)
        {
            if (face.Points.Contains(a))
                continue;
            before += face.Normal.Length();
            after += face.NormalWith(b, position).Length();
        }

        return (before - after) / 2;
    }

    private bool TurnsFaces(in Collapse collapse) =>
        TurnsFaces(collapse.From, collapse.To, collapse.Position) || TurnsFaces(collapse.To, collapse.From, collapse.Position);

    private bool TurnsFaces(Point moved, Point other, Vector3 position)
    {
        foreach (Face face in moved.Faces)
        {
            if (face.Points.Contains(other))
                continue;
            Vector3 before = face.Normal, after = face.NormalWith(moved, position);
            double size = before.Length() / 2;
            if (size * size > m_Tolerance && Vector3.Dot(before, after) < LARGEST_TURN * before.Length() * after.Length())
                return true;
        }

        return false;
    }

    private void Apply(in Collapse collapse)
    {
        (Point from, Point to) = (collapse.From, collapse.To);
        float whole = Vector3.Distance(from.Position, collapse.Position) + Vector3.Distance(to.Position, collapse.Position);
        if (whole > 0)
            to.Sway = float.Lerp(from.Sway, to.Sway, Vector3.Distance(from.Position, collapse.Position) / whole);
        to.Position = collapse.Position;
        to.Shape += from.Shape;
        to.Loss = collapse.Loss;
        foreach (Face face in from.Faces)
        {
            if (face.Points.Contains(to))
            {
                face.Vanish(from, to);
                continue;
            }

            face.Replace(from, to);
        }

        from.Faces = [];
        to.Version += from.Version + 1;
        Enqueue(to);
    }
}
