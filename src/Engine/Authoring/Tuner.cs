using System.Collections.Concurrent;
using System.Reflection;

namespace Ironvale.Engine;

/// <summary>
/// Applies design values to objects by name: column "Speed" sets the public field <c>t_Speed</c> and then calls the public method
/// <c>TuneSpeed</c>. Unknown names and values of another type are silently ignored.
/// </summary>
public static class Tuner
{
    private const string FIELD = "t_";
    private const string METHOD = "Tune";
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Target[]> s_Targets = new();

    /// <summary>Looks up the value of a column.</summary>
    public delegate bool Lookup(string column, out TunedValue value);

    private readonly record struct Target(string Column, Type Kind, Action<object, object> Set);

    /// <summary>All fields first, then all methods; base class first, each class in declaration order.</summary>
    public static void Apply(object target, Lookup values)
    {
        foreach ((string column, Type kind, Action<object, object> set) in s_Targets.GetOrAdd(target.GetType(), FindTargets))
        {
            if (values(column, out TunedValue value) && Convert(value, kind) is { } converted)
                set(target, converted);
        }
    }

    /// <summary>The columns that objects of this type read.</summary>
    public static IEnumerable<string> ColumnsOf(Type type) => s_Targets.GetOrAdd(type, FindTargets).Select(static target => target.Column).Distinct();

    private static Target[] FindTargets(Type type) =>
        [.. AuthoredType.Lineage(type).SelectMany(FieldsOf), .. AuthoredType.Lineage(type).SelectMany(MethodsOf)];

    private static IEnumerable<Target> FieldsOf(Type type) =>
        from field in type.GetFields(OWN)
        where field.Name.StartsWith(FIELD, StringComparison.Ordinal) && !field.IsInitOnly
        select new Target(field.Name[FIELD.Length..], field.FieldType, new AuthoredMember(field).Set);

    /// <summary>An overridden method keeps the position of its first declaration.</summary>
    private static IEnumerable<Target> MethodsOf(Type type) =>
        from method in type.GetMethods(OWN)
        where method.Name.StartsWith(METHOD, StringComparison.Ordinal) && method.GetBaseDefinition() == method
        let parameters = method.GetParameters()
        where parameters.Length == 1
        select new Target(method.Name[METHOD.Length..], parameters[0].ParameterType, Caller(method));

    private static Action<object, object> Caller(MethodInfo method)
    {
        MethodInvoker invoker = MethodInvoker.Create(method);
        return (target, value) => invoker.Invoke(target, value);
    }

    private static object? Convert(TunedValue value, Type kind) =>
        kind == typeof(int) ? value.Int
        : kind == typeof(float) ? value.Float
        : kind == typeof(string) ? value.Text
        : kind.IsEnum && Enum.IsDefined(kind, value.Text) ? Enum.Parse(kind, value.Text)
        : null;
}
