using Ironvale.Game.Island;

namespace Ironvale.Game.Tests;

public sealed class GroundPainterTests : GameTest
{
    private static readonly Plot[] s_Plots = [new(3, -17, 6, 6), new(-5.5f, -9.5f, 1, 1, IsSmall: true)];
    private static readonly Road[] s_Trails = [new(new Vector2(.1f, -14), new Vector2(1 / 3f, -9), .4f)];

    [Fact]
    public void Only_squares_that_look_different_are_painted_and_lost_ones_again()
    {
        IslandShape shape = IslandData.Load("canal").CreateShape();
        var painter = new GroundPainter(shape, new Soil(IslandData.Load("ironvale").Soil, shape));
        GroundPlan plan = GroundPlan.Empty with { Plots = s_Plots, Roads = s_Trails };
        int all = painter.Paint(plan).Length;
        GroundTile[] tiles = painter.Paint(plan);
        Assert.Equal(all, tiles.Length);
        painter.Put(tiles);
        Assert.Empty(painter.Paint(plan with { Plots = [s_Plots[1], s_Plots[0]] }));

        int moved = painter.Paint(plan with { Plots = [s_Plots[0], s_Plots[1] with { X = -6.5f }] }).Length;
        Assert.InRange(moved, 1, all / 8);
    }

    [Fact]
    public void A_later_run_paints_only_what_has_changed_unless_the_file_is_damaged()
    {
        IslandData island = IslandData.Load("ironvale");
        GroundPlan plan = GroundPlan.Empty with { Plots = s_Plots, Roads = s_Trails };
        GroundTile[] all = Start().Paint(plan);
        Assert.True(GroundFile.Add(island, all));
        Assert.Empty(Start().Paint(plan));
        Assert.InRange(Start().Paint(plan with { Plots = [s_Plots[0]] }).Length, 1, all.Length / 8);

        string file = Assert.Single(Files.List("derived"));
        byte[] bytes = Files.Read(file)!;
        bytes[bytes.Length / 2] ^= byte.MaxValue;
        Files.Write(file, bytes);
        Assert.Equal(all.Length, Start().Paint(plan).Length);

        GroundPainter Start()
        {
            var painter = new GroundPainter(island.CreateShape(), new Soil(island.Soil, island.CreateShape()));
            painter.Load(island);
            return painter;
        }
    }

    [Fact]
    public void A_destroyed_building_leaves_a_plinth_in_its_own_colour_within_its_plot()
    {
        IslandShape shape = IslandData.Load("canal").CreateShape();
        var painter = new GroundPainter(shape, new Soil(IslandData.Load("ironvale").Soil, shape));
        painter.Put(painter.Paint(GroundPlan.Empty));
        GroundTile[] red = Leave("Red", new Vector3(.8f, .2f, .2f)), blue = Leave("Blue", new Vector3(.2f, .2f, .8f));
        float pixel = GroundPainter.WIDTH / 2048, plot = s_Plots[0].Width * s_Plots[0].Depth;
        Assert.InRange(red.Zip(blue, CountRedder).Sum() * pixel * pixel, plot * .3f, plot);

        GroundTile[] Leave(string name, Vector3 color)
        {
            var built = new MeshBuilder();
            built.Box(0, 0, 0, 5.6f, .2f, 5.6f, color, 0);
            built.Box(0, .2f, 0, 3, 3, 3, Vector3.One, 0);
            Model building = ModelBaker.Bake(name, built, ModelFacing.Backward);
            return painter.Paint(GroundPlan.Empty with { Ruins = [new Ruin(s_Plots[0], building, Quaternion.Identity)] });
        }

        static int CountRedder(GroundTile one, GroundTile other) =>
            one.Pixels.ToArray().Chunk(4).Zip(other.Pixels.ToArray().Chunk(4), static (a, b) => a[0] > b[0] + 30 ? 1 : 0).Sum();
    }

    /// <summary>Otherwise the ground is repainted as soon as the player's buildings are known.</summary>
    [Fact]
    public void The_last_island_is_remembered_to_the_last_digit()
    {
        Assert.Null(LastIsland.Load());
        new LastIsland { Data = "ironvale", Plots = s_Plots, Trails = s_Trails }.Save();
        LastIsland last = LastIsland.Load()!;
        Assert.Equal(("ironvale", s_Plots, s_Trails), (last.Data, last.Plots, last.Trails), static (a, b) =>
            a.Item1 == b.Item1 && a.Item2.SequenceEqual(b.Item2) && a.Item3.SequenceEqual(b.Item3));
    }
}
