namespace Ironvale.Rules;

/// <summary>A zone of the world map.</summary>
public abstract class ZoneData
{
    public string m_RegionID = "";
    public int m_ZoneID;
    public int m_AreaRadarLvl;

    public override string ToString() => $"{m_RegionID}_Z{m_ZoneID}";
}
