namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Where somebody has a bath towel.</summary>
internal enum TowelUse
{
    None,

    /// <summary>Around the neck.</summary>
    Neck,

    /// <summary>In the left fist, like a flag.</summary>
    Flag,
}
