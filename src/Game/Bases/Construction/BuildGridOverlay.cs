/*
 * Builds a flat mesh of grid lines for an area and fades it in and out through the alpha of its
 * material. Show and Hide only set the wanted state, and Show rebuilds the mesh when the area
 * differs from the last one. EachFrame then moves the strength towards that state, and does
 * nothing until the first Draw has created the material.
 */
namespace Ironvale.Game;

/// <summary>Draws the grid over an area while a building is moved there or the area is offered for sale.</summary>
public sealed class BuildGridOverlay : Behaviour
{
    private const float HEIGHT = 0.1f;
    private const float LINE = 0.03f;
    private const float FADE_DURATION = 1;

    private static readonly int s_Color = Shader.Property("_Color");

    private Material? m_Material;
    private Footprint m_Area;
    private float m_Strength;
    private bool m_Shown;

    [Authored] private Color m_Color = Color.White;

    public void Show(Footprint area)
    {
        m_Shown = true;
        // The mesh outlives Hide, so showing the same area again only reverses the fade.
        if (m_Area == area)
            return;
        m_Area = area;
        Draw();
    }

    public bool IsShown => m_Shown;

    public void Hide() => m_Shown = false;

    protected override void EachFrame()
    {
        float wanted = m_Shown ? 1 : 0;
        if (m_Material == null || m_Strength == wanted)
            return;
        // The clamp ends the fade at exactly 0 or 1, which the equality test above needs to stop
        // the work.
        m_Strength = Math.Clamp(m_Strength + (Time.Step / FADE_DURATION * (m_Shown ? 1 : -1)), 0, 1);
        m_Material.SetColor(s_Color, m_Color with { A = m_Color.A * m_Strength });
        Get<MeshRenderer>()!.Enabled = m_Strength > 0;
    }

    private void Draw()
    {
        (Get<MeshFilter>() ?? Object.Add<MeshFilter>()).Own = Lines(m_Area);
        MeshRenderer renderer = Get<MeshRenderer>() ?? Object.Add<MeshRenderer>();
        renderer.SharedMaterial = m_Material ??= new Material("Brask/Standard/AlphaBlend");
        renderer.CastShadows = false;
    }

    private static Mesh Lines(Footprint area)
    {
        List<Vector3> corners = [];
        // Both edges get a line: an area of 3 by 2 from the origin gives 4 + 3 strips, so 28
        // vertices.
        for (float x = area.MinX; x <= area.MaxX; x++)
            Add(x - LINE, area.MinZ, x + LINE, area.MaxZ);
        for (float z = area.MinZ; z <= area.MaxZ; z++)
            Add(area.MinX, z - LINE, area.MaxX, z + LINE);
        var mesh = new Mesh
        {
            Vertices = [.. corners],
            Normals = [.. corners.Select(static _ => Vector3.UnitY)],
            Colors = [.. corners.Select(static _ => Color.White)],
            // The first UV component makes the surface emissive.
            Uv = [.. corners.Select(static _ => new Vector2(.3f, 0))],
        };
        mesh.SetTriangles([.. Enumerable.Range(0, corners.Count / 4).SelectMany(static i => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => (i * 4) + corner))]);
        mesh.Upload();
        return mesh;

        // The corners run round the strip, as the triangles 0-1-2 and 0-2-3 must share its
        // diagonal.
        void Add(float west, float south, float east, float north) =>
            corners.AddRange([new(west, HEIGHT, south), new(west, HEIGHT, north), new(east, HEIGHT, north), new(east, HEIGHT, south)]);
    }
}
