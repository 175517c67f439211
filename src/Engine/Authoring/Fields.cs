using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Ironvale.Engine;

/// <summary>Carries public fields from one object to another of the same class.</summary>
public static class Fields
{
    private static readonly ConcurrentDictionary<Type, Action<object, object>> s_Copies = new();

    /// <summary>Copies all public instance fields, inherited ones included, as they stand: what they refer to is shared.</summary>
    public static void CopyPublic(object from, object to)
    {
        if (from.GetType() != to.GetType())
            throw new ArgumentException($"Public fields go only between objects of one class, not from {from.GetType()} to {to.GetType()}");
        s_Copies.GetOrAdd(from.GetType(), Compile)(from, to);
    }

    private static Action<object, object> Compile(Type type)
    {
        ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object));
        IEnumerable<Expression> steps = type.GetFields(BindingFlags.Instance | BindingFlags.Public)
            .Where(field => !field.IsInitOnly)
            .Select(field => Expression.Assign(
                Expression.Field(Expression.Convert(to, type), field), Expression.Field(Expression.Convert(from, type), field)));
        return Expression.Lambda<Action<object, object>>(Expression.Block([.. steps, Expression.Empty()]), from, to).Compile();
    }
}
