namespace Ironvale.Game;

/// <summary>Shows who stands behind a building through it, in the colour of their side and with the contour of the part that is in sight.</summary>
internal sealed class FigureSilhouette(Unit unit, List<SkinnedRenderer> models)
{
    private const string SHADER = "Brask/Standard/Silhouette";

    private static readonly Color s_OwnColor = Color.Parse("#38AEF8"), s_EnemyColor = Color.Parse("#EC4A34");
    private static Material? s_Own, s_Enemy;

    private Material? m_Wanted;

    static FigureSilhouette() => Host.OnReset(static () => s_Own = s_Enemy = null);

    public void Show(bool isHidden)
    {
        Material? wanted = !isHidden || unit.GetHealth().IsDead() ? null
            : unit.GetTeam() == Team.Defender ? s_Enemy ??= Make(s_EnemyColor)
            : s_Own ??= Make(s_OwnColor);
        bool isChanged = wanted != m_Wanted;
        m_Wanted = wanted;
        foreach (SkinnedRenderer model in models)
        {
            // Statuses replace and restore the materials, too, so what the model has is what counts.
            if (!isChanged && Array.Exists(model.Materials, IsSilhouette) == (wanted != null))
                continue;
            Material[] others = Array.FindAll(model.Materials, static material => !IsSilhouette(material));
            model.Materials = wanted != null ? [.. others, wanted.Copy()] : others;
        }
    }

    private static bool IsSilhouette(Material material) => material.Shader.Name == SHADER;

    private static Material Make(Color color)
    {
        var material = new Material(SHADER);
        material.SetColor("_Side", color);
        return material;
    }
}
