namespace Ironvale.Rules;

/// <summary>Marks a method that sets a column of a design table, for columns from which other fields are derived.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ColumnAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
