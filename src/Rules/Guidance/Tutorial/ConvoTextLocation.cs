namespace Ironvale.Rules;

/// <summary>Whose line it is: the speaker on this side.</summary>
public enum ConvoTextLocation
{
    Right,
    Left,
}
