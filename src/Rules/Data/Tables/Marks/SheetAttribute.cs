namespace Ironvale.Rules;

/// <summary>Names the sheets whose rows are of the marked class, in loading order.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SheetAttribute(params string[] names) : Attribute
{
    public string[] Names { get; } = names;
}
