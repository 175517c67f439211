namespace Ironvale.Rules;

/// <summary>A hex of the world map.</summary>
[Sheet("RegionMapNodes", "RegionMapFixedNodes")]
public sealed class MapNodeData : MapAreaData, IDataDictItem<string>
{
    /// <summary>Areas that earn credits and get invaded.</summary>
    public const string REGION_PVP = "PVP";

    /// <summary>The camps of the campaign.</summary>
    public const string REGION_CAM = "CAM";

    public string m_ID = "";
    public int m_NodeID;
    public int m_RingID;

    public string GetID() => m_ID;

    public override string ToString() => $"{base.ToString()}_N{m_NodeID}";
}
