namespace Ironvale.Game;

/// <summary>Shows a figure through the buildings that hide it, as if these were of glass.</summary>
internal sealed class FigureSilhouette(Unit unit, List<SkinnedRenderer> models)
{
    private static Material? s_Opening;

    static FigureSilhouette() => Host.OnReset(static () => s_Opening = null);

    /// <summary>Whether it is shown through buildings now.</summary>
    public bool IsShown { get; private set; }

    /// <param name="cover">What hides it; null if it rides on something that is shown itself.</param>
    public void Update(FigureCover? cover)
    {
        IsShown = cover?.IsHidden == true && !unit.GetHealth().IsDead();
        foreach (SkinnedRenderer model in models)
            model.Cover = IsShown ? s_Opening ??= new Material("Brask/Standard/Opening") : null;
        if (IsShown)
            cover!.OpenBuildings();
    }
}
