namespace Ironvale.Engine;

/// <summary>An object of a template as its file and those below it describe it, before any is made.</summary>
internal sealed class ObjectPlan
{
    public string Name { get; set; } = "";

    /// <summary>The template files whose root this is.</summary>
    public List<Scope> RootOf { get; } = [];

    /// <summary>Under which ids which files know it.</summary>
    public List<(Scope Scope, string Id)> Ids { get; } = [];

    public bool Active { get; set; } = true;

    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    public bool HasRectangle { get; set; }

    /// <summary>Values of the transform, see <see cref="TransformReader"/>.</summary>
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

    /// <summary>The component that a text such as "UI.Screen.m_Depth" starts with, and what is left of the text.</summary>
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
