namespace Ironvale.Rules;

/// <summary>The side of the screen whose speaker has the line.</summary>
public enum ConvoTextLocation
{
    Right,
    Left,
}
