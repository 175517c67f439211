namespace Ironvale.Game;

/// <summary>Shows who is hidden behind a building by a thin outline instead of the figure.</summary>
internal sealed class FigureSilhouette(Unit unit, List<SkinnedRenderer> models)
{
    private static Material? s_Outline;

    static FigureSilhouette() => Host.OnReset(static () => s_Outline = null);

    public void Show(bool isHidden)
    {
        Material? cover = isHidden && !unit.GetHealth().IsDead() ? s_Outline ??= new Material("Brask/Standard/Silhouette") : null;
        foreach (SkinnedRenderer model in models)
            model.Cover = cover;
    }
}
