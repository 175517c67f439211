namespace Ironvale.Engine;

/// <summary>The merged description of a template object, before the object is created.</summary>
internal sealed class ObjectPlan
{
    public string Name { get; set; } = "";

    /// <summary>The template files whose root this object is.</summary>
    public List<Scope> RootOf { get; } = [];

    /// <summary>The ids that files use to refer to this object.</summary>
    public List<(Scope Scope, string Id)> Ids { get; } = [];

    public bool Active { get; set; } = true;

    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    public bool HasRectangle { get; set; }

    /// <summary>Transform values, see <see cref="TransformReader"/>.</summary>
    public List<PlannedValue> Place { get; } = [];

    public List<ComponentPlan> Components { get; } = [];

    public List<ObjectPlan> Children { get; } = [];

    public void Add(ComponentPlan component)
    {
        Components.Add(component);
        HasRectangle |= component.Type.IsAssignableTo(typeof(IUiComponent));
    }

    public ObjectPlan? Find(string path)
    {
        ObjectPlan? place = this;
        foreach (string name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            place = place?.Children.Find(child => child.Name == name);
        return place;
    }

    /// <summary>Returns the component that an address such as "UI.Screen.m_Depth" starts with, and the rest of the address.</summary>
    public (ComponentPlan? Component, string Detail) FindComponent(string text)
    {
        for (int end = text.IndexOf('.'); end != -1; end = text.IndexOf('.', end + 1))
        {
            if (FindExact(text[..end]) is { } component)
                return (component, text[(end + 1)..]);
        }

        return (FindExact(text), "");
    }

    private ComponentPlan? FindExact(string name) =>
        Components.Find(component => component.Id == name)
        ?? (Types.Find(name, typeof(Component)) is { } type ? Components.Find(component => type.IsAssignableFrom(component.Type)) : null);
}
