namespace Ironvale.Engine;

/// <summary>How corners find their place in the world.</summary>
internal enum Placing
{
    /// <summary>All by one matrix.</summary>
    Single,

    /// <summary>Many copies, each by its own matrix.</summary>
    Instanced,

    /// <summary>Each by the joint that carries it.</summary>
    Jointed,
}
