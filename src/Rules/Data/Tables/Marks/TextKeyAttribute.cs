namespace Ironvale.Rules;

/// <summary>The field holds the key of a text that players read; empty for none.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TextKeyAttribute : Attribute
{
    /// <summary>How many arguments the game puts into the text.</summary>
    public int Arguments { get; init; }
}
