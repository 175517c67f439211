namespace Ironvale.Rules;

/// <summary>Marks the method through which a column of a design table is written, because other fields follow from it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ColumnAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
