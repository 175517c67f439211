/*
 * Takes the distinct scenes of campaign maps and looks up each one's landmark in the world map's
 * models. The landmark's name, less "Map_", must then begin an object's name somewhere in that
 * scene; a scene with no landmark or no such object becomes a problem.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every camp has a landmark on the world map, and it is the one on its battle ground.</summary>
internal sealed class LandmarkCheck : IContentCheck
{
    [TemplateName] private const string MAP = "Archipelago";

    public IEnumerable<Problem> Check(ContentSet content)
    {
        // Without the map template, its manager or its models there is nothing to compare, so no
        // problem is reported.
        if (content.Find<Template>(MAP)?.Root.Get<WorldMapManager>()?.Models is not { } models)
            return [];
        ILookup<string, SceneObject> grounds = content.AllRoots().Where(static found => found.Source.SceneRoots != null)
            .ToLookup(static found => found.Source.Name, static found => found.Root);
        return
            from ground in content.Tables.PveMaps.GetValues().Where(static map => map.m_Type == PveMapType.Campaign)
                .Select(static map => map.m_MapScene).Distinct()
            let landmark = models.FindLandmark(ground)?.Name.Replace("Map_", "", StringComparison.Ordinal)
            where landmark == null || !grounds[ground].Any(root => Holds(root.Transform, landmark))
            select new Problem("bundles", MAP, "m_Landmarks", $"{ground} has no {landmark ?? "landmark"}");
    }

    /// <summary>
    /// The underscore ends the model's name: "Fort" matches "Fort_2" but not "Fortress_2".
    /// </summary>
    private static bool Holds(Transform place, string model) =>
        place.Name.StartsWith(model + "_", StringComparison.Ordinal) || place.Children.Any(child => Holds(child, model));
}
