/*
 * Compiles one assignment method per class on first use and caches it, so later copies run without
 * reflection. References are copied as such: afterwards both objects share the same lists and
 * records.
 */
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Ironvale.Engine;

/// <summary>Copies public fields between two objects of the same class.</summary>
public static class Fields
{
    private static readonly ConcurrentDictionary<Type, Action<object, object>> s_Copies = new();

    /// <summary>Shallow-copies all public instance fields, including inherited ones.</summary>
    public static void CopyPublic(object from, object to)
    {
        // The compiled method casts both objects to the one class, so even a subclass instance is
        // refused.
        if (from.GetType() != to.GetType())
            throw new ArgumentException($"Public fields can only be copied between objects of the same class, not from {from.GetType()} to {to.GetType()}");
        s_Copies.GetOrAdd(from.GetType(), Compile)(from, to);
    }

    private static Action<object, object> Compile(Type type)
    {
        ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object));
        // Readonly fields are skipped because they can't be assigned outside a constructor.
        IEnumerable<Expression> steps = type.GetFields(BindingFlags.Instance | BindingFlags.Public)
            .Where(field => !field.IsInitOnly)
            .Select(field => Expression.Assign(
                Expression.Field(Expression.Convert(to, type), field), Expression.Field(Expression.Convert(from, type), field)));
        // The trailing empty expression keeps the block valid for a class without public fields
        // and makes it return nothing.
        return Expression.Lambda<Action<object, object>>(Expression.Block([.. steps, Expression.Empty()]), from, to).Compile();
    }
}
