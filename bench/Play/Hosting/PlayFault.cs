namespace Ironvale.Bench.Play;

/// <summary>A fault of the game that a simulated player has found.</summary>
internal sealed class PlayFault(string message) : Exception(message);
