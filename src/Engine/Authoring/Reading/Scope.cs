namespace Ironvale.Engine;

/// <summary>
/// Resolves the "@" references of one file: ids first, then paths from the template's root (in a scene, from a root's name).
/// </summary>
public sealed class Scope
{
    internal SceneObject? Root { get; set; }

    internal List<SceneObject> Roots { get; } = [];

    internal Dictionary<string, EngineObject> Ids { get; } = [];

    /// <summary>Resolves a reference such as "@Frame/Close:Button".</summary>
    /// <param name="node">Holds the reference; also used for error messages.</param>
    /// <param name="kind">Selects the component if the reference doesn't name one.</param>
    internal EngineObject Find(ContentNode node, Type kind)
    {
        (string path, string component) = ContentPath.Split(node.Text[1..]);
        EngineObject target = Ids.GetValueOrDefault(path) ?? (EngineObject?)FindObject(path)
            ?? throw node.Error($"There is no object \"{path}\" here, neither as a path nor as an id");
        if (component.Length > 0)
        {
            kind = Types.Find(component, typeof(Component)) ?? throw node.Error($"There is no component class \"{component}\"");
            target = (target as SceneObject ?? ((Component)target).Object).Get(kind) ?? throw Lacks(node, path, kind);
        }

        return kind.IsInstanceOfType(target) ? target
            : target is SceneObject owner && owner.Get(kind) is { } found ? found
            : throw Lacks(node, path, kind);
    }

    private SceneObject? FindObject(string path)
    {
        if (Root != null)
            return path.Length == 0 ? Root : Root.Transform.Find(path)?.Object;
        int slash = path.IndexOf('/');
        SceneObject? root = Roots.Find(one => one.Name == (slash < 0 ? path : path[..slash]));
        return slash < 0 ? root : root?.Transform.Find(path[(slash + 1)..])?.Object;
    }

    private static ContentException Lacks(ContentNode node, string path, Type kind) =>
        node.Error($"\"{(path.Length == 0 ? "/" : path)}\" is not a {kind.Name} and has no such component");
}
