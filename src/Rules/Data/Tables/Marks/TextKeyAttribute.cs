namespace Ironvale.Rules;

/// <summary>The field holds the key of a text that players read; empty for none.</summary>
public sealed class TextKeyAttribute : ReferenceAttribute
{
    /// <summary>How many arguments the game puts into the text.</summary>
    public int Arguments { get; init; }
}
