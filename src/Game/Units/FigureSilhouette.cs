namespace Ironvale.Game;

/// <summary>Goes on with a figure by a thin outline where a building hides it.</summary>
internal sealed class FigureSilhouette(Unit unit, List<SkinnedRenderer> models)
{
    /// <summary>Seconds in which the outline appears or goes, and the part of them in which it is faint.</summary>
    private const float FADE = .25f, FAINT = .7f;

    private static Material? s_Outline, s_Faint;

    private float m_Clarity;

    static FigureSilhouette() => Host.OnReset(static () => s_Outline = s_Faint = null);

    public void Show(bool isHidden)
    {
        m_Clarity = Maths.MoveTowards(m_Clarity, isHidden && !unit.GetHealth().IsDead() ? 1 : 0, Time.RealStep / FADE);
        Material? cover = m_Clarity switch
        {
            0 => null,
            < FAINT => s_Faint ??= Make(faintness: 1),
            _ => s_Outline ??= Make(faintness: 0),
        };
        foreach (SkinnedRenderer model in models)
            model.Cover = cover;
    }

    private static Material Make(float faintness)
    {
        var outline = new Material("Brask/Standard/Silhouette");
        outline.SetFloat("_Faintness", faintness);
        return outline;
    }
}
