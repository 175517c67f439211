namespace Ironvale.Engine;

/// <summary>A value that the game sets and an animator's transitions test.</summary>
public sealed record AnimatorParameter(string Name, AnimatorParameterKind Kind, float Default = 0)
{
    public int Hash { get; } = NameId.Of(Name);
}
