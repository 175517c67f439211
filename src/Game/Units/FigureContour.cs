namespace Ironvale.Game;

/// <summary>
/// Draws a thin dark contour around a living figure, or its clothes would blend into ground of the same colour. Slow devices leave it out.
/// </summary>
public sealed class FigureContour : Behaviour
{
    private SkinnedRenderer? m_Body;
    private Material? m_Drawn;

    [Authored] private Material? m_Contour;

    public void InitializeMSG(Unit unit)
    {
        if (Host.Options.Headless || QualityManager.GetQuality() <= DeviceQuality.Low)
            return;
        m_Body = Object.GetBelow<SkinnedRenderer>();
        m_Drawn = m_Contour?.Copy();
        if (m_Body != null && m_Drawn != null)
            m_Body.Materials = [.. m_Body.Materials, m_Drawn];
    }

    /// <summary>The dead fade out, which a contour can't.</summary>
    public void DeathMSG()
    {
        if (!m_Body.Exists() || m_Drawn == null)
            return;
        m_Body.Materials = [.. m_Body.Materials.Where(material => material != m_Drawn)];
        World.Destroy(m_Drawn);
    }
}
