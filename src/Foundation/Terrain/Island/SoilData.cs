namespace Ironvale.Game.Island;

/// <summary>The ground colours as written in the island's file.</summary>
public sealed class SoilData
{
    public string Grass = "", LightGrass = "", DarkGrass = "";
    public string Dirt = "", DarkDirt = "", Road = "";
    public string Sand = "", WetSand = "";

    /// <summary>The court of a headquarters, and the paving around the buildings of a battle.</summary>
    public string Yard = "999487";

    /// <summary>The ground between the defences of a base, and that between its producers and stores.</summary>
    public string Paving = "A59C88", Works = "A8754F";

    /// <summary>Painted in this order.</summary>
    public FloorData[] Floors = [];
}
