namespace Ironvale.Engine;

/// <summary>A value that the game sets and that an animator's transitions ask for.</summary>
public sealed record AnimatorParameter(string Name, AnimatorParameterKind Kind, float Default = 0)
{
    public int Hash { get; } = NameId.Of(Name);
}
