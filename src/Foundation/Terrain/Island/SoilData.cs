namespace Ironvale.Game.Island;

/// <summary>The ground colours as written in the island's file.</summary>
public sealed class SoilData
{
    public string Grass = "", LightGrass = "", DarkGrass = "";
    public string Dirt = "", DarkDirt = "", Road = "";
    public string Sand = "", WetSand = "";

    /// <summary>The court of a headquarters, and the paving around the buildings of a battle.</summary>
    public string Yard = "999487";

    /// <summary>The ground between the buildings of a base, which sets off the pale plates on which they stand.</summary>
    public string Paving = "8A9794";

    /// <summary>Painted in this order.</summary>
    public FloorData[] Floors = [];
}
