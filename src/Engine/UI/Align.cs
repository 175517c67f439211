namespace Ironvale.Engine;

/// <summary>The alignment of something within a larger area.</summary>
public enum Align
{
    UpperLeft,
    Upper,
    UpperRight,
    Left,
    Center,
    Right,
    LowerLeft,
    Lower,
    LowerRight,
}
