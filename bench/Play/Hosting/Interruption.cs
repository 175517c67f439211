namespace Ironvale.Bench.Play;

/// <summary>The game has taken over with a tip or a celebration, so the screens are no longer where a chore left them.</summary>
internal sealed class Interruption() : Exception("The game keeps interrupting");
