/*
 * Samples the island's shape at grid points, shifts some of them, and joins them into triangles.
 * Build first has MakePoints place the points, then drops quads deep under water, and at last
 * computes normals and texture places per corner. Triangles share no vertices, so each can mix its
 * own flat normal with the smooth one.
 */
namespace Ironvale.Game.Island;

/// <summary>Builds an island's surface mesh from one-metre quads.</summary>
internal static class TerrainMesh
{
    private const int WEST = -22, EAST = 34, SOUTH = -37, NORTH = 41;

    /// <summary>Anything deeper is invisible through the water.</summary>
    private const float DEEPEST = IslandShape.WATER - 1.4f;

    /// <summary>Weight of the flat normals; the rest is smooth.</summary>
    private const float FACETED = .2f;

    public static Mesh Build(IslandShape shape)
    {
        Vector3[,] points = MakePoints(shape);
        var corners = new List<Vector3>();
        for (int i = 0; i < EAST - WEST; i++)
        {
            for (int j = 0; j < NORTH - SOUTH; j++)
            {
                Vector3 a = points[i, j], b = points[i, j + 1], c = points[i + 1, j + 1], d = points[i + 1, j];
                // The highest corner decides, so a quad that reaches up into visible depth stays
                // whole.
                if (MathF.Max(MathF.Max(a.Y, b.Y), MathF.Max(c.Y, d.Y)) < DEEPEST)
                    continue;
                // The diagonal alternates like a chessboard, from a to c or from b to d, so that
                // the ground shows no common grain. Both orders wind alike, which makes the facet
                // normals point up.
                bool flip = (i + j) % 2 == 0;
                corners.AddRange([a, b, flip ? c : d, flip ? a : b, c, d]);
            }
        }

        var mesh = new Mesh { Name = "Terrain", Vertices = [.. corners], Normals = new Vector3[corners.Count], Uv = new Vector2[corners.Count] };
        // Each face writes only its own three entries, so the faces can run in parallel.
        Parallel.For(0, corners.Count / 3, Workers.Options, face =>
        {
            Vector3 facet = Vector3.Normalize(Vector3.Cross(corners[face * 3 + 1] - corners[face * 3], corners[face * 3 + 2] - corners[face * 3]));
            for (int i = face * 3; i < face * 3 + 3; i++)
            {
                mesh.Normals[i] = Vector3.Normalize(Vector3.Lerp(SoftNormal(shape, corners[i]), facet, FACETED));
                mesh.Uv[i] = GroundPainter.PlaceOf(corners[i].X, corners[i].Z);
            }
        });
        mesh.SetTriangles([.. Enumerable.Range(0, corners.Count)]);
        mesh.Upload();
        return mesh;
    }

    private static Vector3[,] MakePoints(IslandShape shape)
    {
        // One more point than quads each way: 57 by 79 for 56 by 78.
        var points = new Vector3[EAST - WEST + 1, NORTH - SOUTH + 1];
        Parallel.For(0, EAST - WEST + 1, Workers.Options, i =>
        {
            for (int j = 0; j <= NORTH - SOUTH; j++)
            {
                float x = WEST + i, z = SOUTH + j;
                if (shape.BuildableDistance(x, z) > .6f)
                {
                    x += (ModelMaths.Chance(i, j) - .5f) * .45f;
                    z += (ModelMaths.Chance(j, i + 99) - .5f) * .45f;
                }

                (x, z) = DrawToShore(shape, x, z);
                // The height is taken after all shifts, so that the point lies on the surface.
                points[i, j] = new Vector3(x, shape.Height(x, z), z);
            }
        });
        return points;
    }

    /// <summary>Moves a point near the water line onto it: otherwise, the foam would not follow the edges of steep banks.</summary>
    private static (float X, float Z) DrawToShore(IslandShape shape, float x, float z)
    {
        const float NEAR = .5f, REACH = .2f;
        float coast = shape.Coast(x, z);
        if (MathF.Abs(coast) > NEAR)
            return (x, z);
        var slope = new Vector2(shape.Coast(x + REACH, z) - shape.Coast(x - REACH, z), shape.Coast(x, z + REACH) - shape.Coast(x, z - REACH)) / (2 * REACH);
        // One Newton step along the slope: with a slope of 1 and a coast of .3, the point moves .3
        // metres. The lower bound avoids division by zero on level stretches and keeps the move
        // under about .71 metres.
        Vector2 way = slope * (-coast / MathF.Max(slope.LengthSquared(), .5f));
        return (x + way.X, z + way.Y);
    }

    /// <summary>
    /// Depends on the place alone, so corners of neighbouring faces at one point agree. Ground
    /// rising eastwards by .5 per metre gives (-.7, 1.4, 0) before normalizing, which leans west.
    /// </summary>
    private static Vector3 SoftNormal(IslandShape shape, Vector3 at)
    {
        const float reach = .7f;
        return Vector3.Normalize(new Vector3(
            shape.Height(at.X - reach, at.Z) - shape.Height(at.X + reach, at.Z),
            2 * reach,
            shape.Height(at.X, at.Z - reach) - shape.Height(at.X, at.Z + reach)));
    }
}
