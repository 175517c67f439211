namespace Ironvale.Rules;

/// <summary>The field holds the key of a localized text; may be empty.</summary>
public sealed class TextKeyAttribute : ReferenceAttribute
{
    /// <summary>The number of format arguments that the game passes.</summary>
    public int Arguments { get; init; }
}
