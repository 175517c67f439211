namespace Ironvale.Bench.Play;

/// <summary>A fault of the game that a monkey has found.</summary>
internal sealed class MonkeyFault(string message) : Exception(message);
