using System.Linq.Expressions;
using System.Reflection;

namespace Ironvale.Engine;

/// <summary>A field or property that content may set.</summary>
public sealed class AuthoredMember(MemberInfo member)
{
    public string Name => Info.Name;

    /// <summary>For checks that inspect attributes.</summary>
    public MemberInfo Info { get; } = member;

    public Type Type { get; } = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;

    public object? Get(object owner) => Info is FieldInfo field
        ? field.GetValue(owner)
        : ((PropertyInfo)Info).GetValue(owner, BindingFlags.DoNotWrapExceptions, null, null, null);

    public void Set(object owner, object? value)
    {
        if (Info is FieldInfo field)
            field.SetValue(owner, value);
        else
            ((PropertyInfo)Info).SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    /// <summary>The member access expression, for compiled code; structs are modified inside their box.</summary>
    internal Expression On(Expression owner)
    {
        Type declaring = Info.DeclaringType!;
        return Expression.MakeMemberAccess(
            declaring.IsValueType ? Expression.Unbox(owner, declaring) : Expression.Convert(owner, declaring), Info);
    }
}
