namespace Ironvale.Game.Core;

/// <summary>Makes an editor show a field only while another one has a certain value. It has no effect in the game.</summary>
/// <remarks>Unused: for an editor of scenes.</remarks>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ConditionalAttribute(string name = "", object? arg = null, string suffix = "") : Attribute
{
    public string Name => name;

    public object? Arg => arg;

    public string Suffix => suffix;
}
