namespace Ironvale.Game.Island;

/// <summary>The lighting settings of an island.</summary>
public sealed class DaylightData
{
    /// <summary>Red, green and blue; may be above 1.</summary>
    public float[] Sun = [2, 2, 2];

    /// <summary>Points towards the sun: x, y, z.</summary>
    public float[] SunFrom = [-.93f, 1.18f, -.30f];

    /// <summary>Ambient light from the sky, and light bounced off the ground.</summary>
    public float[] Sky = [.5f, .5f, .5f], Ground = [.3f, .3f, .3f];

    /// <summary>Share of the sky's light that comes from the side, opposite to the sun.</summary>
    public float Fill = .5f;

    /// <summary>Colour of what is far away.</summary>
    public string Fog = "808080";

    /// <summary>Distances from the camera at which the fog begins and hides everything.</summary>
    public float FogFrom = 79, FogTo = 210;

    /// <summary>Strength of the halos round lamps and light strips.</summary>
    public float Halos = .5f;
}
