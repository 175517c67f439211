/*
 * Gathers the types of the loaded assemblies whose names start with "Ironvale" once, in a static
 * array that the searches scan lazily. Assemblies loaded after that are not searched.
 */
using System.Reflection;

namespace Ironvale.Game;

/// <summary>Finds the program's own classes by base class or attribute.</summary>
public static class TypeHelper
{
    private static readonly Type[] s_Types =
    [
        .. AppDomain.CurrentDomain.GetAssemblies()
            .Where(static assembly => assembly.GetName().Name?.StartsWith("Ironvale", StringComparison.Ordinal) == true)
            .SelectMany(static assembly => assembly.GetTypes()),
    ];

    public static Attribute? GetAttributeFromType(Type type, Type attributeType) => type.GetCustomAttribute(attributeType, inherit: true);

    public static T? GetAttributeFromType<T>(Type type) where T : Attribute => type.GetCustomAttribute<T>(inherit: true);

    public static IEnumerable<Type> GetTypesDerivedFrom(Type type, bool includeDerivedType = false)
    {
        // The type itself comes first, whether or not it is in s_Types.
        if (includeDerivedType)
            yield return type;
        foreach (Type candidate in s_Types)
        {
            // Matches indirect subclasses and abstract classes too, but not the type itself, nor
            // the implementers of an interface.
            if (candidate.IsSubclassOf(type))
                yield return candidate;
        }
    }

    public static IEnumerable<Type> GetTypesWithAttribute(Type attributeType)
    {
        // In an iterator this check runs when the enumeration starts, so the exception appears
        // there and not at the call.
        if (!attributeType.IsSubclassOf(typeof(Attribute)))
            throw new ArgumentException("attributeType must derive from System.Attribute");
        foreach (Type candidate in s_Types)
        {
            if (candidate.IsDefined(attributeType, inherit: true))
                yield return candidate;
        }
    }

    public static IEnumerable<Type> GetTypesWithAttribute<T>() where T : Attribute => GetTypesWithAttribute(typeof(T));
}
