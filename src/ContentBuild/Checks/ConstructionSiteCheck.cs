/*
 * Groups the buildings that take time to build by the scaffold they need, so that a missing
 * scaffold gives one problem, under the first building of its group.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every building with a construction time has a scaffold of its size.</summary>
internal sealed class ConstructionSiteCheck : IContentCheck
{
    /// <summary>
    /// Any faction other than Skarn takes its scaffold from the Ironvale names.
    /// </summary>
    public IEnumerable<Problem> Check(ContentSet content) =>
        from building in content.Tables.Buildings.GetValues()
        where building.m_BuildTime > 0
        group building by $"Site_{(building.m_Faction == Faction.Skarn ? "Skarn" : "Ironvale")}_{building.m_GridSize}_Model01" into sites
        where !content.Assets.Contains(sites.Key)
        select new Problem("BuildingData", sites.First().m_FullName, "m_GridSize", $"there is no {sites.Key}");
}
