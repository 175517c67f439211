namespace Ironvale.Game;

/// <summary>Shows who stands behind a building through it, in the colour of their side and with the contour of the part that is in sight.</summary>
internal sealed class FigureSilhouette(Unit unit, List<SkinnedRenderer> models)
{
    private const string SHADER = "Brask/Standard/Silhouette";

    private static readonly Color s_OwnColor = Color.Parse("#58C4F4"), s_EnemyColor = Color.Parse("#F0523E");
    private static readonly int s_Color = Shader.Property("_Color"), s_Foot = Shader.Property("_Foot");

    /// <summary>All others are copies, which share its draw call.</summary>
    private static Material? s_Original;

    /// <summary>Null while the figure is in sight.</summary>
    private Color? m_Wanted;

    static FigureSilhouette() => Host.OnReset(static () => s_Original = null);

    public void Show(bool isHidden)
    {
        Color? wanted = !isHidden || unit.GetHealth().IsDead() ? null
            : unit.GetTeam() == Team.Defender ? s_EnemyColor : s_OwnColor;
        bool isChanged = wanted != m_Wanted;
        m_Wanted = wanted;
        foreach (SkinnedRenderer model in models)
        {
            // Statuses replace and restore the materials, too, so what the model has is what counts.
            Material? shown = Array.Find(model.Materials, IsSilhouette);
            if (isChanged || shown.Exists() != wanted.HasValue)
                shown = Replace(model, wanted);
            shown?.SetVector(s_Foot, new Vector4(unit.GetDrawnPosition(), 1));
        }
    }

    private static bool IsSilhouette(Material material) => material.Shader.Name == SHADER;

    private static Material? Replace(SkinnedRenderer model, Color? color)
    {
        Material[] others = Array.FindAll(model.Materials, static material => !IsSilhouette(material));
        Material? silhouette = null;
        if (color.HasValue)
        {
            // With the mark of the figure, both parts have one contour.
            silhouette = (s_Original ??= new Material(SHADER)).Copy();
            silhouette.SetColor(s_Color, color.Value.WithAlpha(others.Length > 0 ? others[0].GetColor(s_Color).A : 1));
        }

        model.Materials = silhouette != null ? [.. others, silhouette] : others;
        return silhouette;
    }
}
