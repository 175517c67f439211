namespace Ironvale.Game.Island;

/// <summary>The outline that several islands may share (<c>content/islands/coasts</c>). Rectangles are west, south, east, north.</summary>
public sealed class CoastData
{
    /// <summary>The land that is always flat, for buildings.</summary>
    public float[] Flat = [0, 0, 0, 0];

    /// <summary>The radius of its corners.</summary>
    public float FlatCorner;

    /// <summary>The water line before noise, with rounded corners.</summary>
    public float[] Body = [0, 0, 0, 0];

    /// <summary>How many metres the noise moves the water line, from trough to crest.</summary>
    public float Wildness;

    /// <summary>No land lies west of this line, so that buildings on water have room.</summary>
    public float WestLimit;

    /// <summary>Flat sand where squads may always land, whatever is built next to it.</summary>
    public CoastStroke[] Beaches = [];

    /// <summary>More land, too wild to walk on.</summary>
    public CoastStroke[] Capes = [];

    /// <summary>Water cut out of all land.</summary>
    public CoastStroke[] Bays = [];
}
