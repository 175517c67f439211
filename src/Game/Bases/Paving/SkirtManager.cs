using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Keeps the ground in step with the buildings: bare dirt and no plants around them.</summary>
public sealed class SkirtManager : Behaviour
{
    /// <summary>Tiles around a building that count as its ground; no squad lands on them.</summary>
    public const int DIRT_WIDTH = 8;

    private static SkirtManager? s_Singleton;

    private HashSet<Plot> m_Plots = [];

    public static bool Exists() => s_Singleton.Exists();

    /// <summary>Only changed ground is repainted, in the background, so this is cheap enough to call during a drag.</summary>
    public static void CreateSkirts()
    {
        if (s_Singleton.Exists() && HomeIsland.Current is { } island)
            s_Singleton.Lay(island);
    }

    protected override void WhenCreated() => s_Singleton = this;

    private void Lay(HomeIsland island)
    {
        HashSet<Plot> wanted = [.. BuildingUnit.GetAllOnScreen().Where(static unit => unit.GetCurrentElement() != MovementElement.Sea).Select(PlotOf)];
        if (m_Plots.SetEquals(wanted))
            return;
        foreach (Plot plot in m_Plots.Except(wanted))
            island.RemovePlot(plot);
        foreach (Plot plot in wanted.Except(m_Plots))
            island.AddPlot(plot);
        island.Refresh();
        m_Plots = wanted;
    }

    private static Plot PlotOf(BuildingUnit unit)
    {
        Vector3 place = unit.GetGridPosition();
        Vector2 size = unit.GetDimensions();
        return new Plot(place.X, place.Z, size.X, size.Y, unit.GetBuildingData()?.m_Role is BuildingRole.Wall or BuildingRole.Trap);
    }
}
