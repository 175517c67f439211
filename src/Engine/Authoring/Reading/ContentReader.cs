/*
 * Turns content nodes into objects by recursion over the type of the field they are meant for.
 * Fill and Set find the authored member by name and pass its type to Read, which tries the
 * possible forms in a fixed order and hands lists, maps, events and records to methods that call
 * Read again for their parts. Errors are thrown as ContentException and caught by the nearest
 * enclosing Set, which reports them and carries on. A bad value therefore costs only the innermost
 * member being set, but a bad list entry costs the whole list.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>Converts values in content files to field values. The field's type decides how a value is interpreted.</summary>
public sealed class ContentReader(IContent content)
{
    private const string TYPE = "type";

    /// <summary>Reads a value outside a template, where "@" references can't be resolved.</summary>
    public T? Read<T>(ContentNode node) => (T?)Read(typeof(T), node, new Scope());

    /// <summary>Sets the authored members listed in a record; an invalid value is reported and the member is left unchanged.</summary>
    public void Fill(object target, ContentNode record, Scope scope, params ReadOnlySpan<string> skip)
    {
        // A node that is not a record throws to the caller, since this check is outside the
        // handler in Set.
        foreach ((string name, ContentNode value) in record.AsRecord())
        {
            if (!skip.Contains(name))
                Set(target, name, value, scope);
        }
    }

    /// <param name="target">The object that has the member, or the first member of the path.</param>
    /// <param name="path">A member name; dots lead into records and, by index, into lists.</param>
    /// <param name="value">The value as written.</param>
    /// <param name="scope">The scope of the file that contains the value.</param>
    internal void Set(object target, string path, ContentNode value, Scope scope)
    {
        // Only content errors are caught; exceptions of any other kind pass through to the caller.
        try
        {
            Set(target, path.Split('.'), value, scope);
        }
        catch (ContentException problem)
        {
            content.Report(problem);
        }
    }

    /// <summary>
    /// Consumes one path segment per call. For "Items.2.Size" it gets the member Items, SetEntry
    /// picks entry 2, and the next call assigns Size there.
    /// </summary>
    private void Set(object target, ReadOnlySpan<string> path, ContentNode value, Scope scope)
    {
        // Checked before members are looked up, because the next segment is an index if the target
        // is a list or an array.
        if (target is IList list)
        {
            SetEntry(list, path, value, scope);
            return;
        }

        AuthoredMember member = Member(target.GetType(), path[0], value);
        if (path.Length == 1)
        {
            member.Set(target, Read(member.Type, value, scope));
            return;
        }

        // Nothing is created on the way: a null part within the path is an error.
        object part = member.Get(target) ?? throw value.Error($"\"{path[0]}\" is empty, so nothing inside it can be set");
        Set(part, path[1..], value, scope);
        // Get returned a boxed copy of a struct, so the change made inside it has to be stored
        // back. A class instance was modified in place.
        if (member.Type.IsValueType)
            member.Set(target, part);
    }

    private void SetEntry(IList list, ReadOnlySpan<string> path, ContentNode value, Scope scope)
    {
        // Only existing entries can be set. In a list of 3, "2" is the last valid index and "3" is
        // an error, so a path can't append.
        if (!int.TryParse(path[0], out int index) || index < 0 || index >= list.Count)
            throw value.Error($"\"{path[0]}\" is not an index into this list of {list.Count}");
        if (path.Length == 1)
            list[index] = Read(EntryType(list.GetType()), value, scope);
        else
            Set(list[index]!, path[1..], value, scope);
    }

    private static AuthoredMember Member(Type type, string name, ContentNode place)
    {
        // Listing the available names in the error lets the writer of the file spot a misspelling.
        AuthoredType authored = AuthoredType.Of(type);
        return authored.Find(name) ?? throw place.Error(
            $"{type.Name} has no authored field \"{name}\"; it has {string.Join(", ", authored.Members.Select(member => member.Name))}");
    }

    /// <summary>
    /// The order of the checks matters: the general forms, list, map and record, come last, because
    /// calls, events and types with their own form would otherwise be read as plain records.
    /// </summary>
    internal object? Read(Type type, ContentNode node, Scope scope)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // A written null gives a class-typed field null and a value type its default instance.
        if (node.Kind == JsonValueKind.Null)
            return type.IsValueType ? Activator.CreateInstance(type) : null;
        if (ContentValues.TryRead(type, node, out object? plain))
            return plain;
        // Precedes the asset lookup and the constants, so both an asset field and an untyped one
        // can hold a reference into the template.
        if (node.Kind == JsonValueKind.String && node.Text.StartsWith('@'))
            return scope.Find(node, type);
        // Only a text is an asset's name; a record written for such a field goes on to the checks
        // below.
        if (type.IsAssignableTo(typeof(EngineObject)) && node.Kind == JsonValueKind.String)
            return FindAsset(type, node);
        if (type == typeof(object))
            return ReadConstant(node);
        if (type == typeof(BoundCall))
            return ReadCall(node, scope);
        if (type.IsAssignableTo(typeof(BoundEvent)))
            return ReadEvent(type, node, scope);
        if (type.IsAssignableTo(typeof(IAuthoredValue)))
            return ReadOwnForm(type, node);
        if (type.IsArray || type.IsAssignableTo(typeof(IList)))
            return ReadList(type, node, scope);
        return type.IsAssignableTo(typeof(IDictionary)) ? ReadMap(type, node, scope) : ReadRecord(type, node, scope);
    }

    /// <summary>Finds an asset by name. If the field's type is an object or a component, the name refers to a template.</summary>
    private EngineObject? FindAsset(Type type, ContentNode node)
    {
        string name = node.AsText();
        // An empty name stands for no asset and is not an error.
        if (name.Length == 0)
            return null;
        // Objects and components are not looked up themselves: the name finds a template, and the
        // result is its root or the root's component of that type.
        bool isPartOfTemplate = type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component));
        if (!content.TryFind(node, isPartOfTemplate ? typeof(Template) : type, out EngineObject? asset))
            throw node.Error($"There is no {(isPartOfTemplate ? nameof(Template) : type.Name)} \"{name}\"");
        if (!isPartOfTemplate || asset is not Template template)
            return asset;
        return type == typeof(SceneObject) ? template.Root
            : template.Root.Get(type) ?? throw node.Error($"Template \"{name}\" has no {type.Name} on its root");
    }

    /// <summary>
    /// With no field type to go by, the notation decides: 3 becomes an int, 3.0 and 3e2 a float,
    /// "3" a string. Lists and records are refused by AsText.
    /// </summary>
    private static object ReadConstant(ContentNode node) => node.Kind switch
    {
        JsonValueKind.True or JsonValueKind.False => node.AsFlag(),
        JsonValueKind.Number when node.Text.AsSpan().ContainsAny(".eE") => node.AsNumber<float>(),
        JsonValueKind.Number => node.AsNumber<int>(),
        _ => node.AsText(),
    };

    private object ReadEvent(Type type, ContentNode node, Scope scope)
    {
        var bound = (BoundEvent)AuthoredType.Of(type).New();
        // Calls are bound in file order, which is also the order in which the event raises them.
        foreach (ContentNode call in node.AsList())
            bound.Bind(ReadCall(call, scope));
        return bound;
    }

    /// <summary>{ "on": "@Frame:Panel", "call": "Open", "with": 3 }</summary>
    private BoundCall ReadCall(ContentNode node, Scope scope)
    {
        // Called only for its check; otherwise a text or list would get the misleading error that
        // "call" is missing.
        node.AsRecord();
        ContentNode name = node["call"] ?? throw node.Error("\"call\" is missing: the name of the method");
        ContentNode target = node["on"] ?? throw node.Error("\"on\" is missing: write \"@path:Component\"");
        (EngineObject on, MethodInfo method) = FindMethod(scope.Find(target, typeof(EngineObject)), name);
        // The target may be a component of the object that the file names, since FindMethod picks
        // the one that has the method.
        var call = new BoundCall { On = on, Call = name.Text };
        // Without "with", HasArgument stays false and the event's own value is passed on. Writing
        // "with": null is different: the node exists, so null or the parameter's default becomes
        // the constant.
        if (node["with"] is not { } argument)
            return call;
        if (method.GetParameters() is not [var parameter])
            throw argument.Error($"{on.GetType().Name}.{name.Text} takes no argument; leave \"with\" out");
        call.HasArgument = true;
        // The method's parameter type decides how the constant is read, so a call can take
        // whatever a field can hold.
        call.With = Read(parameter.ParameterType, argument, scope);
        return call;
    }

    /// <summary>If the target is an object, uses the object itself or its first component that has the method.</summary>
    private static (EngineObject On, MethodInfo Method) FindMethod(EngineObject target, ContentNode name)
    {
        // The object itself is tried before its components, so its own method wins over one of the
        // same name on a component.
        IEnumerable<EngineObject> candidates = target is SceneObject owner ? [owner, .. owner.Components] : [target];
        foreach (EngineObject candidate in candidates)
        {
            if (NamedCalls.Find(candidate.GetType(), name.AsText()) is { IsPublic: true } method)
                return (candidate, method);
        }

        throw name.Error($"{target} has no public method \"{name.Text}\" with one argument or none");
    }

    private static object ReadOwnForm(Type type, ContentNode node)
    {
        var value = (IAuthoredValue)AuthoredType.Of(type).New();
        value.Read(node);
        return value;
    }

    private object ReadList(Type type, ContentNode node, Scope scope)
    {
        IReadOnlyList<ContentNode> items = node.AsList();
        Type entry = EntryType(type);
        // An array gets its final length now and is filled by index, because Add throws on arrays;
        // a list starts as constructed and grows.
        IList list = type.IsArray ? Array.CreateInstance(entry, items.Count) : (IList)AuthoredType.Of(type).New();
        for (int i = 0; i < items.Count; i++)
        {
            object? value = Read(entry, items[i], scope);
            if (type.IsArray)
                list[i] = value;
            else
                list.Add(value);
        }

        return list;
    }

    /// <summary>
    /// For int[] this is the element type and for List&lt;int&gt; the generic argument, int in both
    /// cases.
    /// </summary>
    private static Type EntryType(Type list) => list.GetElementType() ?? list.GetGenericArguments()[0];

    private object ReadMap(Type type, ContentNode node, Scope scope)
    {
        Type[] kinds = type.GetGenericArguments();
        var map = (IDictionary)AuthoredType.Of(type).New();
        foreach ((string name, ContentNode value) in node.AsRecord())
            map.Add(ReadKey(kinds[0], name, value), Read(kinds[1], value, scope));
        return map;
    }

    /// <summary>
    /// Names of enum values must match in case, as TryParse is case-sensitive by default.
    /// </summary>
    private static object ReadKey(Type kind, string name, ContentNode place) =>
        kind == typeof(string) ? name
        : kind == typeof(int) && int.TryParse(name, out int number) ? number
        : kind.IsEnum && Enum.TryParse(kind, name, out object? value) ? value
        : throw place.Error($"\"{name}\" is not a valid key of type {kind.Name}");

    /// <summary>A record whose only field refers to an asset may be written as that asset's name.</summary>
    private object ReadRecord(Type type, ContentNode node, Scope scope)
    {
        // The single member must refer to an engine object; its own type then decides how the text
        // is looked up. Other texts fail at the record check below.
        if (node.Kind == JsonValueKind.String
            && !type.IsAbstract && AuthoredType.Of(type).Members is [var only] && only.Type.IsAssignableTo(typeof(EngineObject)))
        {
            object reference = AuthoredType.Of(type).New();
            only.Set(reference, Read(only.Type, node, scope));
            return reference;
        }

        node.AsRecord();
        if (node[TYPE] is { } name && AuthoredType.Of(type).Find(TYPE) == null)
            type = Types.Find(name.AsText(), type) ?? throw name.Error($"There is no class \"{name.Text}\" that is a {type.Name}");
        // Checked after "type" has been applied, so a field of an abstract class or interface
        // works as long as the record names a concrete class.
        if (type.IsAbstract)
            throw node.Error($"Name the class with \"type\"; it may be {string.Join(", ", Types.All(type).Select(kind => kind.Name))}");
        // The constructor runs first, so members that the record leaves out keep their defaults.
        // Fill reports bad members one by one, and the record is still returned with the rest.
        object record = AuthoredType.Of(type).New();
        Fill(record, node, scope, TYPE);
        return record;
    }
}
