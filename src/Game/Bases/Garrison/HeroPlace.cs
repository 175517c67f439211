using Ironvale.Game.Core;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Finds where the garrisoned hero stands in full view. A wall right before the garrison would hide the legs.</summary>
internal static class HeroPlace
{
    /// <summary>Metres from the door to beside the plot: from afar, the hero is drawn larger, and would seem to stand in the garrison.</summary>
    private const float OFF_PLOT = .85f;

    /// <summary>Metres around the hero that have to be free.</summary>
    private const float ROOM = .7f;

    /// <summary>Metres behind a wall, and behind a building, in which these hide somebody's legs.</summary>
    private const float BEHIND_WALL = 1.3f, BEHIND_BUILDING = 3;

    /// <summary>Metres towards the camera in which a palm would cover the hero.</summary>
    private const float SHADE = 2;

    /// <summary>The other places are on rings around the usual one, so many metres apart.</summary>
    private const float STEP = .5f, FARTHEST = 6;
    private const int DIRECTIONS = 16;

    private static readonly Vector3 s_ToCamera = Vector3.Normalize(GameView.TowardsCamera with { Y = 0 });

    /// <param name="usual">Before the door, on the garrison's own plot.</param>
    /// <param name="middle">Of the garrison.</param>
    /// <returns>The place beside the plot, or the nearest one in full view, or else the usual one.</returns>
    public static Vector3 Find(Vector3 usual, Vector3 middle)
    {
        if (HomeIsland.Current is not { } island)
            return usual;
        Plot[] plots = [.. island.Plots, .. TTNetwork.GetWalls()];
        Vector3 apart = usual - middle;
        Vector3 beside = usual + OFF_PLOT * (MathF.Abs(apart.X) > MathF.Abs(apart.Z) ? new Vector3(MathF.Sign(apart.X), 0, 0) : new Vector3(0, 0, MathF.Sign(apart.Z)));
        if (!Array.Exists(plots, plot => GetDistance(plot, beside) <= 0) && !Shore.IsPointOnWater(beside) && IsSeen(plots, beside))
            return beside with { Y = island.Height(beside.X, beside.Z) };
        if (IsSeen(Array.FindAll(plots, plot => GetDistance(plot, usual) > 0), usual))
            return usual;
        for (float reach = STEP; reach <= FARTHEST; reach += STEP)
        {
            for (int i = 0; i < DIRECTIONS; i++)
            {
                // In front of the garrison first, then farther and farther to both sides.
                int turns = i % 2 == 0 ? i / 2 : -(i + 1) / 2;
                Vector3 place = usual + Util.RotateXZ(s_ToCamera, turns * MathF.Tau / DIRECTIONS) * reach;
                if (IsFree(island, plots, place) && IsSeen(plots, place))
                    return place with { Y = island.Height(place.X, place.Z) };
            }
        }

        return usual;
    }

    private static bool IsFree(HomeIsland island, Plot[] plots, Vector3 place) => !Array.Exists(plots, plot => GetDistance(plot, place) < ROOM)
        && !island.HasTree(place + s_ToCamera * SHADE, SHADE) && !island.HasRock(place, ROOM) && !island.HasTrampled(place, ROOM) && !Shore.IsPointOnWater(place);

    private static bool IsSeen(Plot[] plots, Vector3 place)
    {
        for (float way = STEP; way <= BEHIND_BUILDING; way += STEP)
        {
            Vector3 before = place + s_ToCamera * way;
            if (Array.Exists(plots, plot => (way <= BEHIND_WALL || !plot.IsSmall) && GetDistance(plot, before) < 0))
                return false;
        }

        return true;
    }

    private static float GetDistance(Plot plot, Vector3 place) => plot.Distance(place.X, place.Z, 0);
}
