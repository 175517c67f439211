namespace Ironvale.Engine;

/// <summary>A component of a planned object and the values it gets, in order; later ones replace earlier ones.</summary>
internal sealed class ComponentPlan(Type type, string? id, Scope scope)
{
    public Type Type { get; } = type;

    public string? Id { get; } = id;

    /// <summary>Knows the component by its id.</summary>
    public Scope Scope { get; } = scope;

    public List<PlannedValue> Values { get; } = [];
}
