namespace Ironvale.Engine;

/// <summary>The outcome of a path search.</summary>
public enum NavPathStatus
{
    Complete,

    /// <summary>The destination cannot be reached; the path holds only its start.</summary>
    Partial,

    /// <summary>No search has run yet, or no loaded grid has the agent's areas.</summary>
    Invalid,
}
