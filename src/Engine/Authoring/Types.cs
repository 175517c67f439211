using System.Reflection;

namespace Ironvale.Engine;

/// <summary>
/// Finds classes by the names used in content: the simple name, or enough of the full name to be unambiguous ("Button", "UI.Screen"). Only
/// the engine and explicitly added assemblies are searched, so content can't name any other type.
/// </summary>
public static class Types
{
    private static readonly HashSet<Assembly> s_Assemblies = [];
    private static readonly Dictionary<string, List<Type>> s_Types = [];

    static Types() => Add(typeof(Types).Assembly);

    /// <summary>Can be called ahead on another thread; a later call waits for it.</summary>
    public static void Add(Assembly assembly)
    {
        lock (s_Assemblies)
        {
            if (!s_Assemblies.Add(assembly))
                return;
            foreach (Type type in assembly.GetTypes())
            {
                if (!type.IsDefined(typeof(System.Runtime.CompilerServices.CompilerGeneratedAttribute)))
                    Add(type);
            }
        }
    }

    private static void Add(Type type)
    {
        string name = (type.FullName ?? type.Name).Replace('+', '.');
        for (int start = 0; start >= 0; start = NextPart(name, start))
        {
            string ending = name[start..];
            if (!s_Types.TryGetValue(ending, out List<Type>? sameEnding))
                s_Types[ending] = sameEnding = [];
            sameEnding.Add(type);
        }
    }

    private static int NextPart(string name, int start) => name.IndexOf('.', start) is >= 0 and var dot ? dot + 1 : -1;

    /// <summary>Returns the class with this name (case-sensitive), or null.</summary>
    public static Type? Find(string name) => Find(name, typeof(object));

    /// <summary>
    /// Returns the class with this name that is assignable to <paramref name="kind"/>; of several, the least deeply nested.
    /// </summary>
    public static Type? Find(string name, Type kind) =>
        s_Types.TryGetValue(name, out List<Type>? types)
            ? types.Where(kind.IsAssignableFrom).MinBy(type => type.FullName!.Count(c => c is '.' or '+'))
            : null;

    /// <summary>All instantiable classes assignable to <paramref name="kind"/>, sorted by name.</summary>
    public static IEnumerable<Type> All(Type kind) =>
        s_Assemblies.SelectMany(assembly => assembly.GetTypes())
            .Where(type => kind.IsAssignableFrom(type) && type is { IsAbstract: false, IsGenericTypeDefinition: false })
            .OrderBy(type => type.FullName, StringComparer.Ordinal);
}
