namespace Ironvale.Server;

/// <summary>
/// Marks a method that answers a request which needs no session and may come twice. It takes the body's
/// <see cref="Fields"/>, does its own work in the <see cref="Ledger"/> and returns the members of the reply.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class AnswersAnyoneAttribute(string path) : Attribute
{
    public string Path => path;
}
