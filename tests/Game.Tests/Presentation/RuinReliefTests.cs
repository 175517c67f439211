/*
 * Checks the height at which figures stand on a ruin, which RuinRelief takes from the ruin's mesh.
 * The mesh is made of flat box tops: a wide plate, a roof and a wall. The queries probe the middle
 * of these, the space outside and the places behind and before the roof as the camera sees them.
 */
namespace Ironvale.Game.Tests;

public sealed class RuinReliefTests
{
    private const float FLOOR = .2f, ROOF = 1;

    /// <summary>
    /// The direction is flattened to the ground, so that multiples of it move a point towards or
    /// away from the camera without changing its height.
    /// </summary>
    private static readonly Vector3 s_ToCamera = Vector3.Normalize(GameView.TowardsCamera with { Y = 0 });

    /// <summary>A burnt plate with a fallen roof in the middle and a thin wall at the side.</summary>
    private readonly RuinRelief m_Relief = new(MakeMesh(new Bounds(new Vector3(-3, 0, -3), new Vector3(3, FLOOR, 3)),
        new Bounds(new Vector3(-1, 0, -1), new Vector3(1, ROOF, 1)), new Bounds(new Vector3(-2.5f, 0, -3), new Vector3(-2.35f, 1.5f, 3))));

    [Fact]
    public void Figures_stand_on_fallen_roofs_but_not_on_thin_walls()
    {
        Assert.Equal(ROOF, m_Relief.GetHeight(Vector3.Zero), .01f);
        // The wall is 1.5 high but only .15 wide, so the plate beneath it counts. Outside the
        // plate the height is 0.
        Assert.Equal(FLOOR, m_Relief.GetHeight(new Vector3(-2.4f, 0, 0)), .01f);
        Assert.Equal(0, m_Relief.GetHeight(new Vector3(9, 0, 0)));
    }

    [Fact]
    public void A_roof_hides_no_feet_behind_it_and_lifts_nobody_before_it()
    {
        // Behind the roof the height lies between plate and roof, so that feet are not hidden. The
        // same roof must not raise the ground on the camera's side.
        Assert.InRange(m_Relief.GetHeight(s_ToCamera * -1.8f), FLOOR + .1f, ROOF - .1f);
        Assert.Equal(FLOOR, m_Relief.GetHeight(s_ToCamera * 2.2f), .01f);
    }

    /// <summary>Only the tops count.</summary>
    private static Mesh MakeMesh(params Bounds[] boxes)
    {
        var mesh = new Mesh
        {
            Vertices = [.. boxes.SelectMany(static box => new[]
            {
                box.Max, new Vector3(box.Min.X, box.Max.Y, box.Max.Z), new Vector3(box.Min.X, box.Max.Y, box.Min.Z),
                new Vector3(box.Max.X, box.Max.Y, box.Min.Z),
            })],
        };
        // Four vertices belong to a box, so the second box uses 4, 5, 6 and 4, 6, 7.
        mesh.SetTriangles([.. Enumerable.Range(0, boxes.Length).SelectMany(static i => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => 4 * i + corner))]);
        mesh.Upload();
        return mesh;
    }
}
