/*
 * Finds a class's public instance fields by reflection and caches them by type, so that NrbfShape
 * can fill objects by field name.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Ironvale;

/// <summary>The serialized fields of a class, base class first.</summary>
internal static class NrbfFields
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> s_Fields = [];

    /// <summary>
    /// Callers get the cached array itself and must not change it.
    /// </summary>
    public static FieldInfo[] Of(Type type) => s_Fields.GetOrAdd(type, Collect);

    private static FieldInfo[] Collect(Type type)
    {
        // DeclaredOnly leaves inherited fields to the recursive call below, so none is listed
        // twice. If B has field b and its base A has field a, the result is a, b.
        const BindingFlags OWN = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        FieldInfo[] own = type.GetFields(OWN);
        return type.BaseType is { } parent && parent != typeof(object) ? [.. Of(parent), .. own] : own;
    }
}
