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
        from named in s_Fixed.Select(scene => (Source: "bundles", Scene: scene)).Concat(Battlefields(content)).Distinct()
        where named.Scene.Length > 0 && !content.Assets.Contains(named.Scene)
        select new Problem(named.Source, named.Scene, "", "there is no scene of this name");

    private static IEnumerable<(string Source, string Scene)> Battlefields(ContentSet content) =>
        content.Tables.PveMaps.GetValues().Select(static battle => ("PvEBattles", battle.m_MapScene));
}
