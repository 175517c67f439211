namespace Ironvale.Game.Graph;

/// <summary>The label under which tools offer a kind of node or requirement.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NodeGraphObjectAttribute(string path) : Attribute
{
    public string Path => path;
}
