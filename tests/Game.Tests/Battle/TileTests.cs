/*
 * Checks the searches for free ground and the height map, both of which depend on what objects
 * have claimed or registered. Tile claims and heights are kept by static managers, while
 * ReserveTiles markers block positions for CombatDestinationFind. Each test sets up the obstacles
 * first and then compares the search result with positions worked out by hand.
 */
using static Ironvale.Game.TileManager;

namespace Ironvale.Game.Tests;

public sealed class TileTests : GameTest
{
    [Fact]
    public void The_block_search_avoids_claims_and_lists_the_chosen_tile_first()
    {
        SceneObject seeker = World.Create("Seeker"), rival = World.Create("Rival");
        seeker.Transform.Position = new Vector3(10, 0, .4f);
        ClaimTile(new Tile(1, 0), rival);
        // The rival claimed this tile first and keeps it, so the seeker's block of two by two has
        // to lie beside it.
        ClaimTile(new Tile(1, 0), seeker);
        var block = new Tile[4];

        Assert.True(FindBestTile(block, seeker, Vector3.Zero, 2, 3, MovementElement.Land, bestIsClosestToTarget: true, forwardArc: true));

        // Tile (0, -1) leads because it is the closest of the four to the target at the origin.
        // The rest are not sorted by distance: (1, -2) is the farthest, yet comes second.
        Assert.Equal([new(0, -1), new(1, -2), new(1, -1), new(0, -2)], block);
        Assert.False(FindBestTile(block, seeker, Vector3.Zero, 2, 3, MovementElement.Sea, bestIsClosestToTarget: true, forwardArc: true));
    }

    /// <summary>
    /// The circle has radius .5 and the marker reaches 1, so they touch at 1.5, which counts as
    /// clear. With length 4 the strip runs from z = 0 to 4 and is widened by the same 1.5. The
    /// point (1.4, 5.4) is 1.98 from the end at (0, 4), so a round end would let it pass, but a
    /// square corner refuses it.
    /// </summary>
    [Theory]
    [InlineData(0, 1.49f, 0, false)]
    [InlineData(0, 1.5f, 0, true)]
    [InlineData(4, 1.4f, 5.4f, false)]
    [InlineData(4, 0, 5.6f, true)]
    [InlineData(4, 0, -1.6f, true)]
    [InlineData(4, 1.6f, 2, true)]
    public void A_marker_refuses_a_circle_or_a_strip_with_square_corners(float length, float x, float z, bool isClear)
    {
        var marker = World.Create("Marker").Add<ReserveTiles>();
        marker.m_Length = length;
        Assert.Equal(isClear, CombatDestinationFind.CheckPosition(new Vector2(x, z), .5f, 0, MovementElement.Land));
    }

    /// <summary>The search comes from the north; a marker of the given radius covers the target.</summary>
    [Theory]
    [InlineData(true, 0, 0f)]
    [InlineData(true, 2, 2.5f)]
    [InlineData(false, 2, 4.99f)]
    [InlineData(false, 6, null)]
    public void The_ring_search_takes_the_nearest_or_the_farthest_free_ring(bool nearToFar, float blocked, float? distance)
    {
        // A marker of 1.99 plus the circle's .5 blocks up to 2.49, which leaves the ring at 2.5
        // free by a hair. For 6 it blocks up to 6.49, beyond the largest ring of 5, and the spot
        // stays at the origin.
        if (blocked > 0)
            World.Create("Marker").Add<ReserveTiles>().m_Radius = blocked - .01f;

        bool found = CombatDestinationFind.FindPosition(
            Vector2.Zero, new Vector2(0, 9), 0, 5, .5f, 180, 0, MovementElement.Land, nearToFar, out Vector2 spot);

        Assert.Equal(distance != null, found);
        Assert.True(Vector2.Distance(new Vector2(0, distance ?? 0), spot) < .02f, spot.ToString());
    }

    [Fact]
    public void The_highest_registration_counts_until_its_object_is_gone()
    {
        var plinth = World.Create("Plinth").Add<GroundHeightBehaviour>();
        plinth.m_Width = 2;
        plinth.m_Length = 3;
        plinth.Transform.Position = new Vector3(10, 0, 10);
        HeightManager.SetTileHeight(new Tile(9, 9), .2f);
        float[] Column() => [.. Enumerable.Range(8, 5).Select(z => HeightManager.GetTileHeight(new Tile(9, z)))];

        Host.Step(.1);
        // At z = 9 the plinth's .5 hides the .2 set by hand. That value must survive underneath,
        // as it shows again once the plinth is destroyed.
        Assert.Equal([0, .5f, .5f, .5f, 0], Column());

        World.DestroyNow(plinth.Object);
        Assert.Equal([0, .2f, 0, 0, 0], Column());
    }
}
