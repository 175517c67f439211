namespace Ironvale.Game;

/// <summary>Shows who stands behind a building through it, flat in the colour of their side.</summary>
internal sealed class FigureSilhouette(Unit unit, List<SkinnedRenderer> models)
{
    private static readonly Color s_OwnColor = Color.Parse("#3F9CC4"), s_EnemyColor = Color.Parse("#C4402F");
    private static Material? s_Own, s_Enemy;

    private Material? m_Shown;

    static FigureSilhouette() => Host.OnReset(static () => s_Own = s_Enemy = null);

    public void Show(bool isHidden)
    {
        Material? wanted = !isHidden || unit.GetHealth().IsDead() ? null
            : unit.GetTeam() == Team.Defender ? s_Enemy ??= Make(s_EnemyColor)
            : s_Own ??= Make(s_OwnColor);
        if (wanted == m_Shown)
            return;
        foreach (SkinnedRenderer model in models)
        {
            Material[] others = Array.FindAll(model.Materials, material => material != m_Shown);
            model.Materials = wanted != null ? [.. others, wanted] : others;
        }

        m_Shown = wanted;
    }

    private static Material Make(Color color)
    {
        var material = new Material("Brask/Standard/Silhouette");
        material.SetColor("_Color", color);
        return material;
    }
}
