namespace Ironvale.Server;

/// <summary>
/// Marks the handler of a game route. It takes the <see cref="Request"/> and the class of the request's body, if it has one, and returns
/// the response, or null for a plain "success". The handler's class is created once, with constructor injection.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class HandlesAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>The route only exists on a development server.</summary>
    public bool ForDevelopers { get; init; }
}
