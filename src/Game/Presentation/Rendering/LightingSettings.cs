namespace Ironvale.Game;

/// <summary>The lighting setups of one profile.</summary>
public sealed class LightingSettings
{
    public string m_Name = "";
    public LightingData[] m_LightingData = [];
}
