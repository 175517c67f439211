namespace Ironvale.Engine;

/// <summary>Where something stands inside a larger place.</summary>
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
