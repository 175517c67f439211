/*
 * Builds a deep copy in two passes. Structure first creates the bare objects and components and
 * records each original with its counterpart in m_Copies; then AuthoredType.Copy fills in the
 * authored members and calls back into Value for those that an assignment can't copy. Value looks
 * in m_Copies first, which is what turns references within the copied tree into references to the
 * copy. Tree runs both passes, while Asset and Values register their few pairs by hand and go
 * straight to the second.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Ironvale.Engine;

/// <summary>
/// The state of one deep copy. Authored values are cloned and references into the copied tree are remapped to the copy; everything else
/// (assets, other objects) is shared.
/// </summary>
internal sealed class CopyContext
{
    private static readonly ConcurrentDictionary<Type, bool> s_Plain = new();
    /// <summary>
    /// Emptied contexts that Tree reuses. One in use is off the stack, so a Tree call made
    /// meanwhile takes another.
    /// </summary>
    private static readonly Stack<CopyContext> s_Idle = [];

    /// <summary>
    /// Keys are compared by reference, so two originals that are equal by value still get a copy
    /// each.
    /// </summary>
    private readonly Dictionary<object, object> m_Copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component From, Component To)> m_Components = [];

    /// <summary>Copies a tree without initializing it, and returns the copy's root and the counterpart of <paramref name="thing"/>.</summary>
    public static (SceneObject Root, T Thing) Tree<T>(SceneObject original, T thing) where T : EngineObject
    {
        CopyContext copying = s_Idle.TryPop(out CopyContext? idle) ? idle : new CopyContext();
        SceneObject root = copying.Structure(original);
        // Runs only once the whole structure exists, because a member may refer to an object or
        // component that comes later in the tree.
        foreach ((Component from, Component to) in copying.m_Components)
            AuthoredType.Of(from.GetType()).Copy(from, to, copying);
        // Throws if the thing is not an object or component of the copied tree.
        var counterpart = (T)copying.m_Copies[thing];
        copying.m_Copies.Clear();
        copying.m_Components.Clear();
        s_Idle.Push(copying);
        return (root, counterpart);
    }

    public static T Asset<T>(T original) where T : EngineObject
    {
        AuthoredType type = AuthoredType.Of(original.GetType());
        var copy = (T)type.New();
        copy.Name = original.Name;
        var copying = new CopyContext();
        // Registered before copying, so that an asset that refers to itself yields a copy that
        // refers to the copy.
        copying.m_Copies[original] = copy;
        // Precedes Enable, so WhenEnabled already sees the copied values.
        type.Copy(original, copy, copying);
        (copy as DataAsset)?.Enable();
        return copy;
    }

    /// <summary>Copies one component's values to another; references to the original's object are remapped to the target's.</summary>
    public static void Values(Component original, Component target)
    {
        // Only these three pairs are known; references to children or to other components of the
        // original's object stay as they are.
        var copying = new CopyContext();
        copying.m_Copies[original.Object] = target.Object;
        copying.m_Copies[original.Transform] = target.Transform;
        copying.m_Copies[original] = target;
        AuthoredType.Of(original.GetType()).Copy(original, target, copying);
    }

    private SceneObject Structure(SceneObject original)
    {
        var copy = new SceneObject(original.Name, (Transform)AuthoredType.Of(original.Transform.GetType()).New())
        {
            Active = original.Active,
            Layer = original.Layer,
            Tag = original.Tag,
        };
        m_Copies[original] = copy;
        for (int i = 0; i < original.Components.Count; i++)
            Pair(original.Components[i], copy);
        for (int i = 0; i < original.Transform.ChildCount; i++)
        {
            // Children that no longer exist are left out of the copy.
            SceneObject child = original.Transform.Child(i).Object;
            if (child.Exists())
                copy.Transform.Adopt(Structure(child).Transform);
        }

        return copy;
    }

    private void Pair(Component original, SceneObject owner)
    {
        // The SceneObject constructor has already received a new transform, so that one is only
        // paired; other components are created and attached here.
        Component copy = owner.Transform;
        if (original is not Transform)
        {
            copy = (Component)AuthoredType.Of(original.GetType()).New();
            owner.Attach(copy);
        }

        m_Copies[original] = copy;
        m_Components.Add((original, copy));
    }

    /// <summary>Copies one authored value.</summary>
    public object? Value(object? original)
    {
        if (original == null)
            return null;
        // Comes before the type checks: an original met twice gives the same copy, and cycles end
        // here.
        if (m_Copies.TryGetValue(original, out object? known))
            return known;
        Type type = original.GetType();
        return original is EngineObject || IsPlain(type) ? original
            : original is Array array ? Array(array)
            : original is IList list ? List(list, type)
            : original is IDictionary map ? Map(map, type)
            : Record(original, type);
    }

    private object Array(Array original)
    {
        // Nobody can change an empty one.
        if (original.Length == 0)
            return original;
        var copy = (Array)original.Clone();
        // Registered before its elements are copied, so an array that contains itself, even
        // indirectly, doesn't recurse forever.
        m_Copies[original] = copy;
        if (IsPlain(original.GetType().GetElementType()!))
            return copy;
        // Matches arrays of any reference type; arrays of structs that hold references take the
        // slower loop below, which boxes each element.
        if (copy is object?[] items)
        {
            for (int i = 0; i < items.Length; i++)
                items[i] = Value(items[i]);
            return copy;
        }

        for (int i = 0; i < copy.Length; i++)
            copy.SetValue(Value(copy.GetValue(i)), i);
        return copy;
    }

    private object List(IList original, Type type)
    {
        var copy = (IList)AuthoredType.Of(type).New();
        m_Copies[original] = copy;
        for (int i = 0; i < original.Count; i++)
            copy.Add(Value(original[i]));
        return copy;
    }

    private object Map(IDictionary original, Type type)
    {
        var copy = (IDictionary)AuthoredType.Of(type).New();
        m_Copies[original] = copy;
        foreach (DictionaryEntry entry in original)
            copy.Add(Value(entry.Key)!, Value(entry.Value));
        return copy;
    }

    private object Record(object original, Type type)
    {
        AuthoredType record = AuthoredType.Of(type);
        object copy = record.New();
        // A boxed struct has no identity that others could refer to, so only class instances are
        // remembered.
        if (!type.IsValueType)
            m_Copies[original] = copy;
        record.Copy(original, copy, this);
        return copy;
    }

    /// <summary>True for types that an assignment copies completely: numbers, strings, flat structs and immutable values.</summary>
    public static bool IsPlain(Type type) => s_Plain.GetOrAdd(type, static t =>
        t.IsPrimitive || t.IsEnum || t == typeof(string) || t == typeof(Curve) || t == typeof(Gradient)
        || typeof(Type).IsAssignableFrom(t) || typeof(Delegate).IsAssignableFrom(t)
        || (t.IsValueType && System.Array.TrueForAll(
            t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic), field => IsPlain(field.FieldType))));
}
