namespace Ironvale.Server;

/// <summary>
/// Marks a method that answers the game request of this path. It takes the <see cref="Request"/> and returns the
/// members of the reply, or null when "success" is all there is to say. Its class is created once, with whatever
/// services its constructor names.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class AnswersAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>Exists only while the server runs for developers.</summary>
    public bool ForDevelopers { get; init; }
}
