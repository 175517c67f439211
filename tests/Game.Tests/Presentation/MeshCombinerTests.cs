/*
 * Checks how level geometry is merged, marked static and recoloured. AddQuad lays unit quads side
 * by side under a parent, and the cases then run the combiner, the batcher or the colour storage
 * and inspect the meshes and renderers left behind.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game.Tests;

public class MeshCombinerTests : GameTest
{
    /// <summary>
    /// Two quads have 8 vertices and 12 corners. In the same place they collapse into one quad of 4
    /// and 6, so doubled triangles go too. Side by side they share the 2 vertices of an edge, which
    /// leaves 6, and keep all 12 corners. Unless materials are matched by name, the two quads stay
    /// apart, as each has its own Material object.
    /// </summary>
    [Theory]
    [InlineData(0, true, 1, 4, 6)]
    [InlineData(1, true, 1, 6, 12)]
    [InlineData(0, false, 2, 4, 6)]
    public void Quads_share_a_mesh_by_material_and_their_common_corners(float apart, bool byName, int meshes, int vertices, int corners)
    {
        Transform level = World.Create("Level").Transform;
        AddQuad(level, "Quad", 0);
        AddQuad(level, "Quad", apart);

        List<Mesh> combined = MeshCombiner.CombineAllChildMeshes(level, byName);

        Assert.Equal((meshes, vertices, corners), (combined.Count, combined[0].Vertices.Length, combined[0].Triangles().Length));
        Assert.Equal("Level_Material(Stone)_LMI(-1)", combined[0].Name);
    }

    [Fact]
    public void Static_batching_spares_dynamic_objects_and_removes_hidden_ones()
    {
        Transform level = World.Create("Level").Transform;
        MeshRenderer wall = AddQuad(level, "Wall", 0), door = AddQuad(level, "Props_Dynamic", 1), hidden = AddQuad(level, "Hidden", 2);
        hidden.Object.Active = false;

        // The name ending in Dynamic keeps the door out of the batch, and the inactive object is
        // destroyed rather than skipped.
        StaticBatcher.SetUpStaticBatching2(level.Object);

        Assert.Equal((true, false, false), (wall.IsStatic, door.IsStatic, hidden.Exists()));
    }

    [Fact]
    public void Restored_vertex_colours_go_to_a_copy_of_the_shared_mesh()
    {
        MeshRenderer quad = AddQuad(World.Create("Level").Transform, "Quad", 0);
        var storage = quad.Object.Add<RendererInfoStorage>();
        storage.m_VertexColors = [.. Enumerable.Repeat(Color.Black, 4)];
        storage.SetupVertexColors();
        MeshFilter filter = quad.Get<MeshFilter>()!;
        // The copy must match the shared mesh in all but the colours, and the shared mesh must
        // stay uncoloured, since other filters may use it.
        Assert.Equal(filter.Shared!.Vertices, filter.ActiveMesh!.Vertices);
        Assert.Equal(filter.Shared.Triangles(), filter.ActiveMesh.Triangles());
        Assert.Equal(storage.m_VertexColors, filter.ActiveMesh.Colors);
        Assert.Empty(filter.Shared.Colors);
    }

    /// <summary>
    /// The quad spans 0 to 1 in X and Z, so one placed at 1 touches one placed at 0 along a full
    /// edge.
    /// </summary>
    private static MeshRenderer AddQuad(Transform parent, string name, float x)
    {
        var mesh = new Mesh { Vertices = [Vector3.Zero, Vector3.UnitZ, new(1, 0, 1), Vector3.UnitX] };
        mesh.SetTriangles([0, 1, 2, 0, 2, 3]);
        SceneObject quad = World.Create(name);
        quad.Transform.SetParent(parent);
        quad.Transform.Position = Vector3.UnitX * x;
        quad.Add<MeshFilter>().Shared = mesh;
        var renderer = quad.Add<MeshRenderer>();
        renderer.SharedMaterial = new Material("Post/Material") { Name = "Stone" };
        return renderer;
    }
}
