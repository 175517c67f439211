namespace Ironvale.Engine;

/// <summary>Whether a line may break after a character.</summary>
internal enum LineBreak
{
    /// <summary>No break.</summary>
    Closed,

    /// <summary>May break if necessary.</summary>
    Open,

    /// <summary>Like <see cref="Open"/>, but the character is whitespace and may overhang the edge.</summary>
    Blank,

    /// <summary>Must break.</summary>
    End,
}
