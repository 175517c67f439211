namespace Ironvale.Engine;

/// <summary>What a line may do right after a letter.</summary>
internal enum LineBreak
{
    /// <summary>Go on.</summary>
    Closed,

    /// <summary>End, if it has to.</summary>
    Open,

    /// <summary>As <see cref="Open"/>; the letter itself is a blank and hangs over the edge.</summary>
    Blank,

    /// <summary>It ends.</summary>
    End,
}
