namespace Ironvale.Game;

/// <summary>Fills the mesh filter on the same object with a flat grid of one-metre cells; uv.x is the distance to its rim.</summary>
public sealed class GroundGrid : Behaviour
{
    [Authored] private int m_West, m_South, m_East, m_North;

    /// <summary>Height above the terrain.</summary>
    [Authored] private float m_Height;

    protected override void WhenCreated()
    {
        int columns = m_East - m_West + 1, rows = m_North - m_South + 1;
        int[] corners = [.. Enumerable.Range(0, columns * rows)];
        var mesh = new Mesh
        {
            Name = nameof(GroundGrid),
            Vertices = [.. corners.Select(i => new Vector3(m_West + (i % columns), m_Height, m_South + (i / columns)))],
            Normals = [.. corners.Select(static _ => Vector3.UnitY)],
            Colors = [.. corners.Select(static _ => Color.White)],
            Uv = [.. corners.Select(i => new Vector2(Math.Min(ToRim(i % columns, columns), ToRim(i / columns, rows)), 0))],
        };
        mesh.SetTriangles(
            [.. corners.Where(i => i % columns < columns - 1 && i / columns < rows - 1)
                .SelectMany(i => new[] { i, i + columns, i + columns + 1, i, i + columns + 1, i + 1 })]);
        mesh.Upload();
        Get<MeshFilter>()!.Shared = mesh;
    }

    private static int ToRim(int index, int count) => Math.Min(index, count - 1 - index);
}
