/*
 * Opens a yard and compares the mesh painted for its ground with the bare one.
 */
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

public sealed class PavingTests : WholeGameTest
{
    [Fact]
    public void The_ground_is_paved_under_buildings_and_greener_further_away()
    {
        DeveloperScenes.Open("Yards");
        SceneObject plane = World.Find("BattleYard/Plane")!;
        Mesh bare = plane.Get<MeshFilter>()!.Shared!;
        RunUntil(() => plane.Get<MeshFilter>()!.ActiveMesh != bare);
        Mesh painted = plane.Get<MeshFilter>()!.Own;

        // The headquarters is at (3, -14) and extends three metres to each side.
        Assert.Equal((1, 1), (At(4).G, At(4).B));
        // The footprint ends at x = 3 + 3 = 6, so 7 lies one metre outside.
        Assert.Equal(0, At(7).G);
        Assert.InRange(At(7).B, .35f, .5f);
        Assert.Equal((0, 0), (At(8).G, At(8).B));
        Assert.InRange(At(10).G, .45f, .9f);
        Assert.Equal(new Color(0, 1, 1), At(17));
        Assert.InRange(At(7).R, .01f, At(4).R - .01f);

        int[] triangles = [.. painted.Triangles(0), .. painted.Triangles(1)];
        Assert.NotEmpty(painted.Triangles(0));
        Assert.Equal(bare.Triangles().Length, triangles.Length);
        // Sorted indices differ if corners are used a different number of times, as when squares
        // are split along the other diagonal.
        Assert.NotEqual(bare.Triangles().Order(), triangles.Order());
        // A cross product of (0, 1, 0) means that the triangle faces up and covers half a square
        // metre.
        Assert.All(triangles.Chunk(3), corners => Assert.Equal(
            Vector3.UnitY,
            Vector3.Cross(painted.Vertices[corners[1]] - painted.Vertices[corners[0]], painted.Vertices[corners[2]] - painted.Vertices[corners[0]])));

        Color At(int x) => painted.Colors[Array.FindIndex(painted.Vertices, corner => corner.X == x && corner.Z == -14)];
    }
}
