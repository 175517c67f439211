using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>Collects the faces of a ruin, those that the game's camera sees first.</summary>
internal sealed class RuinMesh
{
    /// <summary>Faces are hidden if they are turned away further than this from everywhere on the screen.</summary>
    private const float HIDDEN = -.22f;

    private readonly List<RuinCorner> m_Seen = [], m_Hidden = [];

    /// <param name="normal">Of a building that isn't turned.</param>
    private static bool Sees(Vector3 normal) => Vector3.Dot(normal, GameView.TowardsCamera) > HIDDEN;

    public void Add(RuinCorner a, RuinCorner b, RuinCorner c)
    {
        Vector3 normal = Vector3.Cross(b.Place - a.Place, c.Place - a.Place);
        if (normal.Length() < 1e-4f)
            return;
        normal = Vector3.Normalize(normal);
        (Sees(normal) ? m_Seen : m_Hidden).AddRange([a with { Normal = normal }, b with { Normal = normal }, c with { Normal = normal }]);
    }

    /// <summary>Adds a piece of a building where it has come to lie, without what is below the ground.</summary>
    public void Add(Fragment fragment)
    {
        foreach (RuinCorner[] face in fragment.Faces)
        {
            RuinCorner[] fallen = [.. face.Select(corner => corner with { Place = fragment.Settle(corner.Place), Clarity = fragment.IsClear ? 1 : 0 })];
            if (fallen.Any(static corner => corner.Place.Y > 0))
                Add(fallen[0], fallen[1], fallen[2]);
        }
    }

    /// <summary>Converts what was built like any model, with +z towards the viewer.</summary>
    public static IEnumerable<RuinCorner[]> Convert(MeshBuilder built)
    {
        // In game space, the camera is on the side of -z.
        return built.Corners.Chunk(3).Select(static face => new[] { Turn(face[0]), Turn(face[2]), Turn(face[1]) });

        static RuinCorner Turn(Corner corner) => new(corner.Position * new Vector3(1, 1, -1), corner.Colour, .9f, Glow: corner.Glow);
    }

    /// <param name="intact">Lends its name and root joint.</param>
    /// <param name="floor">The height that comes to lie on the ground.</param>
    public Model Bake(Model intact, float floor)
    {
        RuinCorner[] corners = [.. m_Seen, .. m_Hidden];
        var mesh = new Mesh
        {
            Name = intact.Whole.Name,
            Vertices = [.. corners.Select(corner => corner.Place with { Y = corner.Place.Y - floor })],
            Normals = [.. corners.Select(static corner => corner.Normal)],
            Colors = [.. corners.Select(static corner => new Color(corner.Paint.X, corner.Paint.Y, corner.Paint.Z, corner.Openness))],
            Uv = [.. corners.Select(static corner => new Vector2(corner.Glow, 0))],
            Uv2 = [.. corners.Select(static corner => new Vector2(0, corner.Clarity))],
        };
        mesh.SetTriangles([.. Enumerable.Range(0, corners.Length)]);
        mesh.Upload();
        return new Model(intact.Name, [intact.Joints[0]], mesh, m_Seen.Count / 3, []);
    }
}
