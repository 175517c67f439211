namespace Ironvale.Game;

/// <summary>How a kind of surface shines: one row of the master texture.</summary>
public abstract class BaseMaterialData
{
    public string m_Name = "";
    public float m_SpecPower = 1, m_SpecFalloff = 3;
    public float m_RimPower = 1, m_RimFalloff = 3;
    public float m_Metalness = .5f, m_Reflection, m_GlobalSpecFalloff;

    /// <summary>Writes its two blocks, starting at a column.</summary>
    protected void Write(int column, int row, int rows, Texture tex)
    {
        LightingSettings.WriteTex(new Color(m_SpecPower, m_SpecFalloff, m_RimPower, m_RimFalloff), column, row, LightingSettings.TEX_COLS, rows, tex);
        LightingSettings.WriteTex(new Color(m_Metalness, m_Reflection, m_GlobalSpecFalloff), column + 1, row, LightingSettings.TEX_COLS, rows, tex);
    }
}
