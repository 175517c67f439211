namespace Ironvale.Game.Island;

/// <summary>Parts of the sea for which one shader after the other does less.</summary>
internal enum Waters
{
    /// <summary>With ponds, or anything else that water may have.</summary>
    All,

    /// <summary>With surf, but without ponds.</summary>
    Shore,

    /// <summary>Too far out for surf.</summary>
    PastSurf,

    /// <summary>Too far out for light on the bottom as well.</summary>
    Open,

    /// <summary>So far out that it looks the same everywhere.</summary>
    FarOut,
}
