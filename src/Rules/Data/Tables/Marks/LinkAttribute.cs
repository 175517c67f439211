namespace Ironvale.Rules;

/// <summary>The field refers to a row elsewhere.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class LinkAttribute : Attribute
{
    /// <summary>An empty cell is an error.</summary>
    public bool Required { get; init; }
}
