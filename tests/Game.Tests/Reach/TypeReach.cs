using System.Reflection;

namespace Ironvale.Game.Tests;

/// <summary>
/// Finds which types of some assemblies others need, by their signatures, attributes and method bodies. Nested types count as part of the outer
/// one. Constants leave no trace in a method body.
/// </summary>
internal sealed class TypeReach(IReadOnlyCollection<Assembly> assemblies)
{
    private readonly HashSet<Type> m_Reached = [];
    private readonly Stack<Type> m_Unread = [];

    /// <summary>The given types and all that they need, directly or not.</summary>
    public static IReadOnlySet<Type> From(IEnumerable<Type> roots, IReadOnlyCollection<Assembly> assemblies)
    {
        var reach = new TypeReach(assemblies);
        foreach (Type root in roots)
            reach.Add(root);
        while (reach.m_Unread.TryPop(out Type? type))
            reach.Read(type);
        return reach.m_Reached;
    }

    public static bool HasOnlyConstants(Type type) =>
        type.IsEnum || type.GetMembers(MethodCode.DECLARED).All(member => member is FieldInfo { IsLiteral: true });

    private void Add(Type? type)
    {
        if (type is null or { IsGenericParameter: true })
            return;
        foreach (Type argument in type.GetGenericArguments())
            Add(argument);
        if (type.HasElementType || type.IsNested)
            Add(type.GetElementType() ?? type.DeclaringType);
        else if (assemblies.Contains(type.Assembly) && m_Reached.Add(type.IsGenericType ? type.GetGenericTypeDefinition() : type))
            m_Unread.Push(type.IsGenericType ? type.GetGenericTypeDefinition() : type);
    }

    private void Read(Type type)
    {
        Add(type.BaseType);
        foreach (Type contract in type.GetInterfaces())
            Add(contract);
        AddAttributes(type);
        foreach (MemberInfo member in type.GetMembers(MethodCode.DECLARED))
        {
            AddAttributes(member);
            if (member is Type nested)
                Read(nested);
            else if (member is FieldInfo field)
                Add(field.FieldType);
            else if (member is MethodBase method)
                Read(method);
        }
    }

    private void AddAttributes(MemberInfo member)
    {
        foreach (CustomAttributeData attribute in member.GetCustomAttributesData())
        {
            Add(attribute.AttributeType);
            foreach (CustomAttributeTypedArgument argument in attribute.ConstructorArguments)
                Add(argument.Value as Type);
        }
    }

    private void Read(MethodBase method)
    {
        Add((method as MethodInfo)?.ReturnType);
        foreach (ParameterInfo parameter in method.GetParameters())
            Add(parameter.ParameterType);
        if (method.GetMethodBody() is not { } body)
            return;
        foreach (LocalVariableInfo local in body.LocalVariables)
            Add(local.LocalType);
        foreach ((_, MemberInfo member) in MethodCode.GetMembers(method))
        {
            Add(member as Type ?? member.DeclaringType);
            foreach (Type argument in member is MethodInfo { IsGenericMethod: true } generic ? generic.GetGenericArguments() : [])
                Add(argument);
        }
    }
}
