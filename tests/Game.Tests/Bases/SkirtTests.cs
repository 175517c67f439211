/*
 * Marks building footprints on the ground grid and checks the bands of concrete, dirt and grass
 * around them, and the shapes of the concrete tiles. Mark builds a grid from buildings in a given
 * order, and Describe turns a row of it into run lengths, such as "dirt7" for seven dirt tiles, so
 * that whole rows compare as text.
 */
using static Ironvale.Game.SkirtManagerBase;

namespace Ironvale.Game.Tests;

public sealed class SkirtTests : GameTest
{
    [Fact]
    public void A_building_gets_a_pad_in_a_band_of_dirt_with_a_rim()
    {
        SkirtManager skirts = Mark((3.5f, 3.5f, GroundState.Concrete));

        // Through the middle of the building, from the west edge of the land.
        Assert.Equal("edge grass4 edge dirt7 rim concrete3 rim dirt7 edge grass3 edge", Describe(skirts, row: 25));
        // Rows run from north to south and columns from west to east, so the list reads like a
        // map. Columns 13 and 17 are the rim around the three concrete tiles. A shape names the
        // side that is filled: the north-west tile has concrete in its south-east quarter.
        TileShape[] rim = [.. from j in (int[])[27, 25, 23] from i in (int[])[13, 15, 17] select skirts.GetConcreteShape(i, j)];
        Assert.Equal(
            [
                TileShape.Corner25SE, TileShape.EdgeS, TileShape.Corner25SW,
                TileShape.EdgeE, TileShape.Full, TileShape.EdgeW,
                TileShape.Corner25NE, TileShape.EdgeN, TileShape.Corner25NW,
            ],
            rim);
    }

    [Fact]
    public void Neighbours_join_their_pads_in_any_order()
    {
        (float, float, GroundState)[] buildings = [(3.5f, 3.5f, GroundState.Concrete), (6.5f, 4.5f, GroundState.Concrete), (.5f, 3.5f, GroundState.Dirt)];
        SkirtManager forward = Mark(buildings), backward = Mark([.. Enumerable.Reverse(buildings)]);

        // Whatever the order of marking, all rows must come out the same.
        Assert.All(Enumerable.Range(0, TOTAL_GRID_LENGTH), row => Assert.Equal(Describe(forward, row), Describe(backward, row)));
        Assert.Equal("edge grass edge dirt10 rim concrete6 rim dirt7 edge2", Describe(forward, row: 25));
        // Here the north rim of the first pad crosses the west rim of the second, which makes an
        // inner corner.
        Assert.Equal(TileShape.Corner75SE, forward.GetConcreteShape(16, 27));
    }

    private static SkirtManager Mark(params (float X, float Z, GroundState Footprint)[] buildings)
    {
        SkirtManager skirts = World.Create("Skirts").Add<SkirtManager>();
        foreach ((float x, float z, GroundState footprint) in buildings)
            skirts.Mark(new Vector2(x, z), 3, 3, footprint);
        return skirts;
    }

    /// <summary>The runs of equal states in a row.</summary>
    private static string Describe(SkirtManager skirts, int row)
    {
        // In the order of the enum's values, which serve as the index.
        string[] names = ["empty", "grass", "dirt", "edge", "concrete", "rim"];
        List<(GroundState State, int Count)> runs = [];
        foreach (GroundState state in Enumerable.Range(0, TOTAL_GRID_WIDTH).Select(i => skirts.Ground(i, row)))
        {
            if (runs.Count > 0 && runs[^1].State == state)
                runs[^1] = (state, runs[^1].Count + 1);
            else
                runs.Add((state, 1));
        }

        return string.Join(' ', runs.Select(run => names[(int)run.State] + (run.Count > 1 ? run.Count : "")));
    }
}
