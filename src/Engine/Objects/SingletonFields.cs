using System.Reflection;

namespace Ironvale.Engine;

/// <summary>
/// Clears the static fields through which a class refers to its destroyed instance. Such a field would keep the instance's whole scene in
/// memory, with every bundle that the scene used.
/// </summary>
internal static class SingletonFields
{
    private const BindingFlags STATICS = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, FieldInfo[]> s_ByType = [];

    public static void Clear(Behaviour destroyed)
    {
        Type type = destroyed.GetType();
        if (!s_ByType.TryGetValue(type, out FieldInfo[]? fields))
            s_ByType[type] = fields = [.. Find(type).Where(field => !field.IsInitOnly && field.FieldType.IsAssignableFrom(type))];
        foreach (FieldInfo field in fields)
        {
            if (field.GetValue(null) == destroyed)
                field.SetValue(null, null);
        }
    }

    private static IEnumerable<FieldInfo> Find(Type? type) => type == null ? [] : type.GetFields(STATICS).Concat(Find(type.BaseType));
}
