namespace Ironvale.Engine;

/// <summary>A component of a planned object and the values to assign, in order; later ones override earlier ones.</summary>
internal sealed class ComponentPlan(Type type, string? id, Scope scope)
{
    public Type Type { get; } = type;

    public string? Id { get; } = id;

    /// <summary>The scope in which the component's id is defined.</summary>
    public Scope Scope { get; } = scope;

    public List<PlannedValue> Values { get; } = [];
}
