namespace Ironvale.Rules;

/// <summary>An area of the world map: when it opens and what it costs.</summary>
public abstract class MapAreaData : ZoneData
{
    public const int BASE_AREA_ID = 1;

    public int m_AreaID;

    /// <summary>In Metal; 0 is free.</summary>
    public int m_AreaUnlockCost;

    /// <summary>The area whose purchase opens this one as well; 0 for none.</summary>
    public int m_AreaUnlockDependency;

    public override string ToString() => $"{base.ToString()}_A{m_AreaID}";

    /// <summary>Areas that depend on another open together with it.</summary>
    public bool CanBeBought(int radarLevel) => m_AreaUnlockCost > 0 && m_AreaUnlockDependency == 0 && m_AreaRadarLvl <= radarLevel;
}
