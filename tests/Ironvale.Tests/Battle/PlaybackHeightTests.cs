/*
 * Plays one recorded move of a diver, tick by tick, and checks that the height, which the record
 * lacks, is found from the ground and water on the way.
 */
using System.Numerics;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>Replays hold no heights, so playback has to find them.</summary>
public sealed class PlaybackHeightTests : RangeTest
{
    [Fact]
    public void A_played_back_diver_keeps_its_height_until_it_moves_and_then_climbs_ashore()
    {
        const int START = 20, TICKS = 120;
        const float EAST = 90;
        Vector3 perch = TestRange.Offshore + Vector3.UnitY;
        Unit diver = Dummy(Team.Attacker, perch, "Troop_Diver01");
        var moves = new ReplayDataMoveList { StartPosition = new ReplayDataPosition(diver.Transform) };
        moves.Add(new ReplayDataMove(EAST, Distance: 12, START, TICKS - START));
        var player = new ReplayDataMovePlayer(diver.GetID(), moves);

        List<float> heights = [];
        for (int tick = 0; tick <= TICKS; tick++)
        {
            Step(0);
            player.Update(tick);
            heights.Add(diver.GetPosition().Y);
        }

        // Tick 19 is the last before the move, so the perch still counts. The lowest point is the
        // water's surface, and the walk ends on land at 0.
        Assert.Equal((perch.Y, HeightManager.WATER_HEIGHT, 0), (heights[START - 1], heights.Min(), heights[^1]));
    }
}
