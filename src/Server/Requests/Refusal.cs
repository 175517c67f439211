namespace Ironvale.Server;

/// <summary>
/// Aborts a request that violates the game's rules or the protocol: its changes are rolled back and the client gets "success": false,
/// which returns it to the login. Failures that an honest player can cause return the current state instead.
/// </summary>
internal sealed class Refusal(string reason) : Exception(reason);
