namespace Ironvale.Game.Island;

/// <summary>The colours of the ground as designers write them.</summary>
public sealed class SoilData
{
    public string Grass = "", LightGrass = "", DarkGrass = "";
    public string Dirt = "", DarkDirt = "", Road = "";
    public string Sand = "", WetSand = "";
}
