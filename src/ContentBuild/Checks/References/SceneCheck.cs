namespace Ironvale.ContentBuild.Checks;

/// <summary>Every named scene exists; without it the game would load forever.</summary>
internal sealed class SceneCheck : ReferenceCheck<SceneNameAttribute>
{
    protected override string? FindError(Reference reference, ContentSet content) =>
        content.Assets[reference.Name].Any(asset => asset.SceneRoots != null) ? null : $"there is no scene {reference.Name}";
}
