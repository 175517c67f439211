namespace Ironvale.Engine;

/// <summary>Where a filled image begins.</summary>
public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>At twelve o'clock, then as the clock goes.</summary>
    Radial,
}
