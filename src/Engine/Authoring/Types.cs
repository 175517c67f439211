using System.Reflection;

namespace Ironvale.Engine;

/// <summary>
/// Finds classes by the names that content uses: the plain name, or as much of the full name as tells two of them apart
/// ("Button", "UI.Screen"). Only the engine and the assemblies that were added are known, so content can name nothing else.
/// </summary>
public static class Types
{
    private static readonly HashSet<Assembly> s_Assemblies = [];
    private static readonly Dictionary<string, List<Type>> s_Types = [];

    static Types() => Add(typeof(Types).Assembly);

    public static void Add(Assembly assembly)
    {
        if (!s_Assemblies.Add(assembly))
            return;
        foreach (Type type in assembly.GetTypes())
        {
            if (!type.IsDefined(typeof(System.Runtime.CompilerServices.CompilerGeneratedAttribute)))
                Add(type);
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

    /// <summary>The class of this name, or none. The case counts.</summary>
    public static Type? Find(string name) => Find(name, typeof(object));

    /// <summary>The class of this name that fits a base class or interface; of several, the least deeply nested.</summary>
    public static Type? Find(string name, Type kind) =>
        s_Types.TryGetValue(name, out List<Type>? types)
            ? types.Where(kind.IsAssignableFrom).MinBy(type => type.FullName!.Count(c => c is '.' or '+'))
            : null;

    /// <summary>All classes that can be made and fit a base class or interface, by name.</summary>
    public static IEnumerable<Type> All(Type kind) =>
        s_Assemblies.SelectMany(assembly => assembly.GetTypes())
            .Where(type => kind.IsAssignableFrom(type) && type is { IsAbstract: false, IsGenericTypeDefinition: false })
            .OrderBy(type => type.FullName, StringComparer.Ordinal);
}
