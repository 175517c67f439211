using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every ground on which people live, walk or fight is there; without it the game would load for ever.</summary>
internal sealed class SceneCheck : IContentCheck
{
    private static readonly string[] s_Fixed =
    [
        "Shared", "NonCombat", "PlayerBase", "Ironvale_Level01", "Skarn_Level01", "Level01",
        "NavMesh", "NavMeshVehicle", "NavMeshWater", "NavMeshVehicleWater",
    ];

    public IEnumerable<Problem> Check(ContentSet content) =>
        from named in s_Fixed.Select(scene => ("bundles", scene)).Concat(content.Tables.PveMaps.GetValues().Select(battle => ("PvEBattles", battle.m_MapScene))).Distinct()
        where named.Item2.Length > 0 && !content.Assets.Contains(named.Item2)
        select new Problem(named.Item1, named.Item2, "", "there is no scene of this name");
}
