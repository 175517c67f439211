namespace Ironvale.Server;

/// <summary>
/// Ends a request that breaks the rules of the game or of the wire: nothing of it remains and the client gets
/// "success" false, which sends it back to its login. What can happen to an honest player is answered
/// with the true state instead.
/// </summary>
internal sealed class Refusal(string reason) : Exception(reason);
