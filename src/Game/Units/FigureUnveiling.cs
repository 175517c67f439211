namespace Ironvale.Game;

/// <summary>Shows a figure through the buildings that hide a part of it, in shades of its side's colour.</summary>
internal sealed class FigureUnveiling(Unit unit, List<SkinnedRenderer> models)
{
    private static Material[]? s_Materials;

    static FigureUnveiling() => Host.OnReset(static () => s_Materials = null);

    /// <param name="cover">What hides it; null if it rides on something that is shown itself.</param>
    public void Update(FigureCover? cover)
    {
        bool isShown = cover?.IsHidden == true && !unit.GetHealth().IsDead();
        foreach (SkinnedRenderer model in models)
            model.Unveiling = isShown ? s_Materials ??= [new("Brask/Standard/Veil"), new("Brask/Standard/VeiledDepth"), new("Brask/Standard/Unveiled")] : [];
    }
}
