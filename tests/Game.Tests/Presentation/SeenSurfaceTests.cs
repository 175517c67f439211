/*
 * Checks that shots and prints land on what the camera shows rather than on what lies in their
 * path. The mesh holds two level plates, a broad roof and a small pole top, and FindBehind gives
 * points a metre lower on the same line of sight. Meet is asked for the strike along a path
 * between such points, and IsFlat for the room around a place.
 */
namespace Ironvale.Game.Tests;

/// <summary>Where shots are seen to strike a roof of 4 by 4 metres, with a pole beside it.</summary>
public sealed class SeenSurfaceTests
{
    private const float TOP = 3;

    private static readonly Vector3 s_Pole = new(-3, TOP, 0);

    private readonly SeenSurface m_Surface = new(MakeMesh((new(0, TOP, 0), 2), (s_Pole, .15f)));

    [Fact]
    public void A_shot_strikes_the_roof_and_not_a_pole_before_it()
    {
        // The path runs a metre below the plates and starts at the pole. The pole is .3 wide, less
        // than the breadth of .4, so the strike passes on to the roof and is reported at the
        // roof's height.
        Vector3 behindPole = FindBehind(s_Pole);
        (Vector3 place, Vector3 facing) = m_Surface.Meet(behindPole - Vector3.UnitX, behindPole + Vector3.UnitX * 6, breadth: .4f)!.Value;
        Assert.InRange(place.X, -2, 2);
        Assert.Equal((TOP, 1), (place.Y, facing.Y));
    }

    [Fact]
    public void A_shot_strikes_the_pole_only_if_it_need_not_be_broad()
    {
        Vector3 behindPole = FindBehind(s_Pole);
        Assert.InRange(Vector3.Distance(m_Surface.Meet(behindPole - Vector3.UnitX / 2, behindPole, breadth: 0)!.Value.Place, s_Pole), 0, .3f);
        // This path ends at the pole and never gets to the roof, so nothing broad enough is left
        // and the result is null.
        Assert.Null(m_Surface.Meet(behindPole - Vector3.UnitX / 2, behindPole, breadth: .4f));
    }

    [Fact]
    public void A_print_has_room_on_the_roof_but_not_over_its_edge_or_on_a_pole()
    {
        // At 1.8 a reach of .5 extends to 2.3, past the roof's edge at 2. The pole extends only
        // .15 from its middle.
        Vector3 roof = new(0, TOP, 0), edge = new(1.8f, TOP, 0);
        Assert.Equal((true, false, false), (HasRoom(roof), HasRoom(edge), HasRoom(s_Pole)));

        bool HasRoom(Vector3 place) => m_Surface.IsFlat(place, Vector3.UnitY, reach: .5f);
    }

    /// <summary>Returns a place a metre lower that the given one hides.</summary>
    private static Vector3 FindBehind(Vector3 place) => place - GameView.TowardsCamera / GameView.TowardsCamera.Y;

    private static Mesh MakeMesh(params (Vector3 Middle, float Half)[] plates)
    {
        var mesh = new Mesh
        {
            Vertices = [.. plates.SelectMany(static plate => new[] { new Vector3(1, 0, 1), new(-1, 0, 1), new(-1, 0, -1), new(1, 0, -1) }
                .Select(corner => plate.Middle + corner * plate.Half))],
        };
        mesh.SetTriangles([.. Enumerable.Range(0, plates.Length).SelectMany(static i => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => 4 * i + corner))]);
        return mesh;
    }
}
