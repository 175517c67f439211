using System.Collections;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game.Island;

/// <summary>Fills the navigation grid on the same object from the terrain and the obstacles of the current island.</summary>
public sealed class IslandNavigation : BaseLoadingBehaviour
{
    /// <summary>The order in which a grid names its areas.</summary>
    private const int AIR = 0, LAND = 1, SEA = 2, SHORE = 3;

    private static readonly Vector2[] s_Samples = [Vector2.Zero, Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    private int[] m_Masks = [];

    protected override IEnumerator LoadingUpdate()
    {
        NavGrid grid = Get<NavGrid>()!;
        m_Masks = [.. grid.Areas.Select(NavAreas.Mask)];
        yield return Wait.Until(static () => MapManager.IsDoneLoading && HomeIsland.Current is { IsGenerated: true });
        HomeIsland island = HomeIsland.Current!;
        Task<int[]> measuring = Host.RunInBackground(() => Measure(island, grid));
        yield return Wait.Until(() => measuring.IsCompleted);
        grid.Fill(measuring.Result);
    }

    private int[] Measure(HomeIsland island, NavGrid grid)
    {
        var cells = new int[grid.Width * grid.Depth];
        Parallel.For(0, cells.Length, Workers.Options, i => cells[i] = AreasAt(island, grid.PlaceOf(i % grid.Width, i / grid.Width), grid.Radius));
        return cells;
    }

    private int AreasAt(HomeIsland island, Vector2 place, float radius)
    {
        TerrainKind touched = TerrainKind.None;
        foreach (Vector2 offset in s_Samples)
        {
            Vector2 sample = place + offset * radius;
            TerrainKind kind = island.KindAt(sample);

            // No unit may stop on the beach, but amphibious ones may cross it.
            if (kind is not (TerrainKind.Slope or TerrainKind.Shallows) && Shore.IsBlocked2(sample))
                return m_Masks[AIR];
            touched |= kind;
        }

        int ground = TerrainKind.Walkable.HasFlag(touched) ? LAND
            : touched == TerrainKind.Sea ? SEA
            : SHORE;
        return m_Masks[AIR] | m_Masks[ground];
    }
}
