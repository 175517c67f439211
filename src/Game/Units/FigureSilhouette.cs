namespace Ironvale.Game;

/// <summary>Shows what buildings hide of a figure as a flat shape.</summary>
internal sealed class FigureSilhouette(Unit unit, List<SkinnedRenderer> models)
{
    private static Material[]? s_Materials;

    static FigureSilhouette() => Host.OnReset(static () => s_Materials = null);

    /// <param name="cover">What hides it; null if it rides on something that is shown itself.</param>
    public void Update(FigureCover? cover)
    {
        bool isShown = cover?.IsHidden == true && !unit.GetHealth().IsDead();
        foreach (SkinnedRenderer model in models)
            model.Silhouette = isShown ? s_Materials ??= [new("Brask/Standard/Silhouette"), new("Brask/Standard/SilhouetteLight")] : [];
    }
}
