namespace Ironvale.Game;

/// <summary>Where the light comes from and what for.</summary>
public enum LightingProfile
{
    /// <summary>Out of doors.</summary>
    Default,
    UnitCollection1,
    UnitCollection2,
    CargoCrate,
    WorldMap,
}
