namespace Ironvale.Server;

/// <summary>
/// Marks the handler of a route that needs no session and is safe to repeat. It takes the request's body, if it has any, runs its own
/// work on the <see cref="Ledger"/> and returns the response.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class HandlesAnonymousAttribute(string path) : Attribute
{
    public string Path => path;
}
