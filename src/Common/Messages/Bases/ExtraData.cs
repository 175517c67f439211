namespace Ironvale.Messages;

/// <summary>Walls and posted units; saved with the next construction or move.</summary>
public class ExtraData
{
    public NetworkState braskTTNetwork = new();
    public NetworkState skarnTTNetwork = new();
    public string braskHero = "";
    public string skarnHero = "";
    public string m_SkarnAirUnit = "";
    public string m_BraskAirUnit = "";
}
