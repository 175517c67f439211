/*
 * Merges a template or scene object with the templates it builds on into one tree of ObjectPlan,
 * before any engine object exists. A plan starts empty or as the result of reading another
 * template, and the node's own entries are then applied on top, recursing into children and
 * additions. Component members and transform values stay unparsed, each stored with the scope of
 * the file that wrote it, because their references can be resolved only once TemplateReader has
 * created the objects.
 */
namespace Ironvale.Engine;

/// <summary>Reads template files into plans: a base or nested template is applied first, then the file's own overrides.</summary>
internal sealed class TemplatePlanner(IContent content)
{
    /// <summary>
    /// Names pushed by ReadOther before it reads a template, so that a cycle ends in an error
    /// instead of endless recursion. A file passed straight to ReadFile is not entered: if A is
    /// based on B and B on A, reading A pushes B, then A, and fails on the second B.
    /// </summary>
    private readonly Stack<string> m_Open = [];

    /// <summary>Reads a whole file. Its base template is treated as if it were inlined.</summary>
    public ObjectPlan ReadFile(ContentNode file, Scope scope)
    {
        // Base and derived file share one scope, so each can refer to the other's ids. Only the
        // file at the end of the base chain creates the plan and registers the scope, which
        // therefore appears once in RootOf.
        ObjectPlan plan = file["base"] is { } name ? ReadOther(name, scope) : new ObjectPlan { RootOf = { scope } };
        // In a file "template" is its own name and replaces the base's; in ReadObject the same key
        // names the template to nest.
        if (file["template"] is { } own)
            plan.Name = own.AsText();
        Apply(file, plan, scope);
        return plan;
    }

    /// <summary>Reads an object inside a file, which may be a nested template with overrides.</summary>
    public ObjectPlan ReadObject(ContentNode node, Scope scope)
    {
        // The nested template gets a scope of its own, so its ids can't clash with those of this
        // file. The overrides below still use this file's scope.
        ObjectPlan plan = node["template"] is { } name ? ReadOther(name, new Scope()) : new ObjectPlan();
        Apply(node, plan, scope);
        return plan;
    }

    private ObjectPlan ReadOther(ContentNode name, Scope scope)
    {
        ContentNode file = content.TemplateText(name) ?? throw name.Error($"There is no template \"{name.Text}\"");
        if (m_Open.Contains(name.Text))
            throw name.Error($"Template \"{name.Text}\" contains itself");
        m_Open.Push(name.Text);
        ObjectPlan plan = ReadFile(file, scope);
        m_Open.Pop();
        return plan;
    }

    /// <summary>Applies entries in file order; an invalid entry is reported and skipped.</summary>
    private void Apply(ContentNode node, ObjectPlan plan, Scope scope)
    {
        // Order matters: "set", "remove" and "add" reach only what the base, the nested template
        // or an earlier entry has already planned.
        foreach ((string key, ContentNode value) in node.AsRecord())
            content.Try(() => Apply(key, value, plan, scope));
    }

    /// <summary>
    /// Single settings overwrite, while lists grow. If the base and the derived file both give
    /// "pos", both stay in Place, and the later one wins because TemplateReader assigns them in
    /// order.
    /// </summary>
    private void Apply(string key, ContentNode value, ObjectPlan plan, Scope scope)
    {
        switch (key)
        {
            // Already used by ReadFile, ReadObject or Add; listed so that they don't count as
            // unknown keys.
            case "template" or "base" or "to":
                break;
            case "name":
                plan.Name = value.AsText();
                break;
            case "id":
                plan.Ids.Add((scope, value.AsText()));
                break;
            case "active":
                plan.Active = value.AsFlag();
                break;
            case "layer":
                plan.Layer = Layers.Index(value.AsText());
                break;
            case "tag":
                plan.Tag = value.AsText();
                break;
            case "pos" or "turn" or "scale":
                plan.Place.Add(new PlannedValue(key, value, scope));
                break;
            case "rect":
                plan.HasRectangle = true;
                // The prefix keeps the rectangle's "pos" apart from the plain one: TransformReader
                // maps them to AnchoredPosition and LocalPosition.
                foreach ((string name, ContentNode part) in value.AsRecord())
                    plan.Place.Add(new PlannedValue("rect." + name, part, scope));
                break;
            case "components":
                foreach (ContentNode component in value.AsList())
                    content.Try(() => plan.Add(ReadComponent(component, scope)));
                break;
            case "children":
                foreach (ContentNode child in value.AsList())
                    content.Try(() => plan.Children.Add(ReadObject(child, scope)));
                break;
            case "remove":
                foreach (ContentNode address in value.AsList())
                    content.Try(() => Remove(address, plan));
                break;
            case "set":
                foreach ((string address, ContentNode changed) in value.AsRecord())
                    content.Try(() => Change(address, changed, plan, scope));
                break;
            case "add":
                foreach (ContentNode addition in value.AsList())
                    content.Try(() => Add(addition, plan, scope));
                break;
            default:
                throw value.Error($"An object has no \"{key}\"; it has name, id, active, layer, tag, rect, pos, turn, scale, "
                    + "components, children, template, base, remove, set and add");
        }
    }

    private static ComponentPlan ReadComponent(ContentNode node, Scope scope)
    {
        node.AsRecord();
        ContentNode name = node["type"] ?? throw node.Error("\"type\" is missing: the component's class");
        Type type = Types.Find(name.AsText(), typeof(Component)) ?? throw name.Error($"There is no component class \"{name.Text}\"");
        if (type.IsAbstract)
            throw name.Error($"{name.Text} is abstract; use one of {string.Join(", ", Types.All(type).Select(kind => kind.Name))}");
        var component = new ComponentPlan(type, node["id"]?.AsText(), scope);
        // Member names are not checked here; a wrong one can surface only when the values are
        // assigned.
        foreach ((string member, ContentNode value) in node.Fields)
        {
            if (member is not ("type" or "id"))
                component.Values.Add(new PlannedValue(member, value, scope));
        }

        return component;
    }

    /// <summary>"Frame/Close" removes an object, "Frame/Close:Shadow" a component.</summary>
    private static void Remove(ContentNode address, ObjectPlan plan)
    {
        (string path, string rest) = ContentPath.Split(address.AsText());
        // Plans hold no link to their parent, so removing an object takes a second lookup, of the
        // path above it.
        ObjectPlan target = FindObject(plan, path, address);
        bool isGone = rest.Length > 0
            ? target.FindComponent(rest).Component is { } component && target.Components.Remove(component)
            : FindObject(plan, ContentPath.Above(path), address).Children.Remove(target);
        if (!isGone)
            throw address.Error($"There is nothing to remove at \"{address.Text}\"");
    }

    /// <summary>"Frame/Close:Image.Sprite" changes a component, "Frame/Close:active" the object itself.</summary>
    private void Change(string address, ContentNode value, ObjectPlan plan, Scope scope)
    {
        (string path, string rest) = ContentPath.Split(address);
        ObjectPlan target = FindObject(plan, path, value);
        (ComponentPlan? component, string member) = target.FindComponent(rest);
        // Components are tried first: "Frame:Image.Sprite" appends one value, "Frame:Image" each
        // field of a record. For "Frame:active" no component matches, and the lower-case letter
        // sends it to Apply as an object key. Appended values override earlier ones by being
        // assigned later.
        if (component != null && member.Length > 0)
            component.Values.Add(new PlannedValue(member, value, scope));
        else if (component != null)
            component.Values.AddRange(value.AsRecord().Select(part => new PlannedValue(part.Key, part.Value, scope)));
        else if (rest.Length > 0 && char.IsAsciiLetterLower(rest[0]))
            Apply(rest, value, target, scope);
        else
            throw value.Error($"\"{address}\" doesn't name a component; write \"path:Component.Field\" or \"path:active\"");
    }

    /// <summary>Adds a child to the root or to the object named by "to". An entry without a name extends that object itself.</summary>
    private void Add(ContentNode addition, ObjectPlan plan, Scope scope)
    {
        addition.AsRecord();
        ObjectPlan parent = addition["to"] is { } to ? FindObject(plan, to.AsText(), to) : plan;
        // {"to": "Frame", "components": […]} extends Frame; with a "name" it becomes a new child
        // of Frame, so "name" can't rename the target here.
        if (addition["name"] == null && addition["template"] == null)
            Apply(addition, parent, scope);
        else
            parent.Children.Add(ReadObject(addition, scope));
    }

    /// <summary>
    /// An empty path yields the plan itself; place only tells where to report the error.
    /// </summary>
    private static ObjectPlan FindObject(ObjectPlan plan, string path, ContentNode place) =>
        plan.Find(path) ?? throw place.Error($"There is no object \"{path}\" below \"{plan.Name}\"");
}
