namespace Ironvale.Game;

/// <summary>Identifies a lighting profile.</summary>
public enum LightingProfile
{
    /// <summary>Outdoors.</summary>
    Default,
    UnitCollection1,
    UnitCollection2,
    CargoCrate,
    WorldMap,
}
