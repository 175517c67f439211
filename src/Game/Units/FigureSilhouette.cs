namespace Ironvale.Game;

/// <summary>Shows who stands behind a building through it, like coloured glass with a bright rim.</summary>
internal sealed class FigureSilhouette(Unit unit, List<SkinnedRenderer> models)
{
    private const string SHADER = "Brask/Standard/Silhouette";

    /// <summary>All others are copies, which share its draw call.</summary>
    private static Material? s_Original;

    static FigureSilhouette() => Host.OnReset(static () => s_Original = null);

    public void Show(bool isHidden)
    {
        bool isWanted = isHidden && !unit.GetHealth().IsDead();
        foreach (SkinnedRenderer model in models)
        {
            // Statuses replace and restore the materials, too, so what the model has is what counts.
            if (Array.Exists(model.Materials, IsSilhouette) == isWanted)
                continue;
            model.Materials = isWanted
                ? [.. model.Materials, (s_Original ??= new Material(SHADER)).Copy()]
                : Array.FindAll(model.Materials, static material => !IsSilhouette(material));
        }
    }

    private static bool IsSilhouette(Material material) => material.Shader.Name == SHADER;
}
