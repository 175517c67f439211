namespace Ironvale.Server;

/// <summary>
/// Marks the handler of a route that needs no session and is safe to repeat. It takes the body's <see cref="Fields"/>, runs its own work
/// on the <see cref="Ledger"/> and returns the members of the response.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class HandlesAnonymousAttribute(string path) : Attribute
{
    public string Path => path;
}
