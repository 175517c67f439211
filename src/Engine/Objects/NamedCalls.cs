/*
 * Sends messages to objects through reflection. Call looks up the method by the target's runtime
 * type and invokes it, doing nothing if there is none. An exception thrown inside the method is
 * logged, so the caller carries on.
 */
using System.Reflection;

namespace Ironvale.Engine;

/// <summary>Calls methods by name, with one argument or without. Lookups are cached per type.</summary>
internal static class NamedCalls
{
    private const BindingFlags ANY = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    private static readonly Dictionary<(Type Type, string Name), MethodInfo?> s_Methods = [];

    public static void Call(object target, string name, object? argument)
    {
        if (Find(target.GetType(), name) is not { } method)
            return;
        try
        {
            // A method without parameters is still called when an argument is given; the argument
            // is dropped.
            method.Invoke(target, method.GetParameters().Length == 0 ? null : [argument]);
        }
        catch (TargetInvocationException problem)
        {
            Log.Exception(problem.InnerException ?? problem);
        }
    }

    public static MethodInfo? Find(Type type, string name)
    {
        // A miss is stored as null, so a name that a type lacks is searched for once.
        if (!s_Methods.TryGetValue((type, name), out MethodInfo? method))
            s_Methods[(type, name)] = method = Search(type, name);
        return method;
    }

    /// <summary>Includes private methods of base classes.</summary>
    private static MethodInfo? Search(Type type, string name)
    {
        for (Type? level = type; level != null && level != typeof(EngineObject); level = level.BaseType)
        {
            // Overloads with two or more parameters are passed over, because Call supplies at most
            // one argument.
            MethodInfo? method = Array.Find(level.GetMethods(ANY), m => m.Name == name && m.GetParameters().Length <= 1);
            if (method != null)
                return method;
        }

        return null;
    }
}
