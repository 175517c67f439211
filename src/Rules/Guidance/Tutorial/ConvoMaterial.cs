namespace Ironvale.Rules;

/// <summary>How a speaker is drawn: as they are, or over a bad line.</summary>
public enum ConvoMaterial
{
    None,
    Static,
}
