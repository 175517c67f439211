/*
 * Adjusts the metadata of each type that the resolver in Json.CreateOptions describes: fields
 * stay, properties need a declared key.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Ironvale;

/// <summary>Decides which members of a class are serialized, and in which order.</summary>
internal static class JsonMembers
{
    public static void Arrange(JsonTypeInfo type)
    {
        // Anonymous types have only undeclared properties and would otherwise be written as empty
        // objects.
        if (type.Kind != JsonTypeInfoKind.Object || IsAnonymous(type.Type))
            return;

        // Runs backwards, because RemoveAt shifts the later members.
        for (int i = type.Properties.Count - 1; i >= 0; i--)
        {
            if (type.Properties[i].AttributeProvider is not MemberInfo member)
                continue;
            if (member is PropertyInfo && !IsDeclared(member))
                type.Properties.RemoveAt(i);
            else if (!member.IsDefined(typeof(JsonPropertyOrderAttribute)))
                type.Properties[i].Order = Depth(member.DeclaringType);
        }
    }

    private static bool IsDeclared(MemberInfo member) =>
        member.IsDefined(typeof(JsonPropertyNameAttribute)) || member.IsDefined(typeof(JsonIncludeAttribute));

    private static bool IsAnonymous(Type type) =>
        type.IsDefined(typeof(CompilerGeneratedAttribute)) && type.Name.Contains("AnonymousType");

    /// <summary>
    /// Counts object as 1, a class directly below it as 2 and its subclass as 3, so inherited
    /// members sort first.
    /// </summary>
    private static int Depth(Type? type) => type == null ? 0 : 1 + Depth(type.BaseType);
}
