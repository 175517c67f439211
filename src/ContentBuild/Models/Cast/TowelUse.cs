namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Where somebody has a bath towel.</summary>
internal enum TowelUse
{
    None,

    /// <summary>Around the shoulders and arms, to get warm.</summary>
    Cloak,

    /// <summary>Around the neck, as both hands are busy.</summary>
    Scarf,

    /// <summary>In the left fist, like a flag.</summary>
    Flag,
}
