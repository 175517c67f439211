using System.Collections;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game.Island;

/// <summary>Computes where units can walk, drive and swim on the current island, for the navigation grid on the same object.</summary>
public sealed class IslandNavigation : BaseLoadingBehaviour
{
    /// <summary>
    /// Margin that land and sea units keep from the water line, in addition to their own width; the shore lies in between.
    /// </summary>
    private const float STRIP = 0.5f;

    /// <summary>In the order air, land, sea, shore.</summary>
    private int[] m_Masks = [];

    protected override IEnumerator LoadingUpdate()
    {
        NavGrid grid = Get<NavGrid>()!;
        m_Masks = [.. grid.Areas.Select(NavAreas.Mask)];
        yield return Wait.Until(static () => MapManager.IsDoneLoading && HomeIsland.Current is { IsGenerated: true });
        HomeIsland island = HomeIsland.Current!;
        Task<int[]> measuring = Task.Run(() => Measure(island, grid));
        yield return Wait.Until(() => measuring.IsCompleted);
        grid.Fill(measuring.Result);
    }

    private int[] Measure(HomeIsland island, NavGrid grid)
    {
        var cells = new int[grid.Width * grid.Depth];
        Parallel.For(0, cells.Length, Workers.Half, i => cells[i] = AreasAt(island, grid.PlaceOf(i % grid.Width, i / grid.Width), grid.Radius));
        return cells;
    }

    private int AreasAt(HomeIsland island, Vector2 place, float radius)
    {
        if (Shore.IsBlocked2(place))
            return m_Masks[0];
        float reach = radius + STRIP;
        int wet = 0;
        foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(0, 0), (reach, 0), (-reach, 0), (0, reach), (0, -reach)])
            wet += island.IsSea(place.X + x, place.Y + z) ? 1 : 0;
        return m_Masks[0] | m_Masks[wet switch { 0 => 1, 5 => 2, _ => 3 }];
    }
}
