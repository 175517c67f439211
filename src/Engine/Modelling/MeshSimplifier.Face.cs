namespace Ironvale.Engine;

/// <content>The mesh while it is being simplified.</content>
internal sealed partial class MeshSimplifier
{
    private sealed class Point(Corner corner)
    {
        public Vector3 Position = corner.Position;

        /// <summary>Shared by all faces around it, or the wind would tear them apart.</summary>
        public float Sway = corner.Sway;

        /// <summary>The surface that the point stands for.</summary>
        public Quadric Shape;

        /// <summary>The area that the surface around it has lost, in square metres.</summary>
        public double Loss;

        public List<Face> Faces = [];

        /// <summary>Changes whenever an edge is collapsed into this point.</summary>
        public int Version;
    }

    private sealed class Face
    {
        private readonly Corner[] m_Corners;

        /// <summary>The colour, squared as for lighting, and the openness; both times the area that they come from.</summary>
        private Vector4 m_Paint;
        private float m_PaintedArea;

        public Face(Point[] points, Corner[] corners)
        {
            Points = points;
            m_Corners = corners;
            foreach (Point point in points)
                point.Faces.Add(this);
            m_PaintedArea = Normal.Length() / 2;
            m_Paint = (PaintOf(corners[0]) + PaintOf(corners[1]) + PaintOf(corners[2])) / 3 * m_PaintedArea;
        }

        public Point[] Points { get; }

        public Vector3 Colour => m_Corners[0].Colour;

        public bool Glows => m_Corners[0].Glow > 0;

        /// <summary>As long as twice the area.</summary>
        public Vector3 Normal => NormalWith(Points[0], Points[0].Position);

        public bool IsVisible => Points[0].Faces.Contains(this) && Normal.Length() > TINY && m_PaintedArea > 0;

        public Vector3 NormalWith(Point moved, Vector3 position)
        {
            Vector3 PositionOf(Point point) => point == moved ? position : point.Position;
            Vector3 a = PositionOf(Points[0]);
            return Vector3.Cross(PositionOf(Points[1]) - a, PositionOf(Points[2]) - a);
        }

        public void Replace(Point from, Point to)
        {
            Points[Array.IndexOf(Points, from)] = to;
            to.Faces.Add(this);
        }

        /// <summary>Leaves its paint to its neighbours as its edge collapses, so that the model keeps its brightness.</summary>
        public void Vanish(Point from, Point to)
        {
            Point third = Points.First(point => point != from && point != to);
            to.Faces.Remove(this);
            third.Faces.Remove(this);
            Face[] neighbours = [.. third.Faces.Where(face => face.Points.Contains(from) != face.Points.Contains(to) && HasPaintOf(face))];
            foreach (Face neighbour in neighbours)
            {
                neighbour.m_Paint += m_Paint / neighbours.Length;
                neighbour.m_PaintedArea += m_PaintedArea / neighbours.Length;
            }
        }

        /// <summary>Returns the corners; where nothing has changed, those of the original mesh, so that both can share their vertices.</summary>
        public IEnumerable<Corner> Finish()
        {
            if (Points.All(static point => point.Version == 0))
                return m_Corners;
            Vector3 normal = Vector3.Normalize(Normal);
            Vector4 paint = m_Paint / m_PaintedArea;
            Vector3 colour = Vector3.SquareRoot(new Vector3(paint.X, paint.Y, paint.Z));
            return m_Corners.Select((corner, i) => corner with
            {
                Position = Points[i].Position, Sway = Points[i].Sway, Normal = normal, Colour = colour, Openness = paint.W,
            });
        }

        private bool HasPaintOf(Face other) => other.Glows == Glows && other.m_Corners[0].Livery == m_Corners[0].Livery;

        private static Vector4 PaintOf(Corner corner) => new(corner.Colour * corner.Colour, corner.Openness);
    }
}
