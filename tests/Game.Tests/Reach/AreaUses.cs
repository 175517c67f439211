/*
 * Finds the uses between areas by reflection over the compiled game. Read goes through every type
 * twice, once for the members named in method bodies and once for the types named in declarations.
 * GetOwn reduces each find to members of the game or Foundation, and Describe turns it into an
 * AreaUse by mapping source files to folders. The files come from SourceFiles, so a use in code is
 * known only where a source line is.
 */
using System.CodeDom.Compiler;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Ironvale.Game.Tests;

/// <summary>
/// Lists what the areas of the game use of each other. An area is a folder of <c>src/Game</c>; the project Foundation counts as one. Constants
/// and attributes are left out.
/// </summary>
internal sealed class AreaUses
{
    private const string ROOT = "/src/Game/";

    private static readonly Assembly s_Game = typeof(GameWorld).Assembly, s_Foundation = typeof(GameLayers).Assembly;

    private readonly SourceFiles m_Files = new(s_Game);

    public static AreaUse[] Read()
    {
        var uses = new AreaUses();
        IEnumerable<AreaUse> all = s_Game.GetTypes().SelectMany(type => uses.ReadCode(type).Concat(uses.ReadDeclarations(type)));
        // Uses within an area are dropped here. Records compare by value, so a member named twice
        // on one line is listed once.
        return [.. all.Where(static use => use.From != use.To).Distinct()];
    }

    /// <summary>
    /// Compiler-generated types are read as well, since the bodies of lambdas and iterators end up
    /// there. Instructions without a source line are skipped.
    /// </summary>
    private IEnumerable<AreaUse> ReadCode(Type type) =>
        from method in type.GetMembers(MethodCode.DECLARED).OfType<MethodBase>()
        from named in MethodCode.GetMembers(method)
        let line = m_Files.GetLine(method, named.Offset)
        where line != null
        from used in GetOwn(named.Member)
        select Describe(line.Value.File, $":{line.Value.Line}", used);

    /// <summary>
    /// The type itself is put before its members, so that its base type and interfaces are examined
    /// too. Generated types and members are left out, having no declaration in the source.
    /// </summary>
    private IEnumerable<AreaUse> ReadDeclarations(Type type) =>
        from member in IsGenerated(type) ? [] : type.GetMembers(MethodCode.DECLARED).Where(static member => !IsGenerated(member)).Prepend(type)
        from used in GetDeclaredTypes(member).SelectMany(GetOwn)
        select Describe(GetFile(member), " " + member.Name, used);

    private AreaUse Describe(string file, string place, MemberInfo used) =>
        new(GetArea(file), GetArea(used), GetPath(file) + place, GetOuter(used).Name, used.Name);

    /// <summary>
    /// Interfaces inherited from the base type are not counted again, as they are not declared
    /// here. Accessors are special names and drop out, because the property stands for them.
    /// </summary>
    private static IEnumerable<Type> GetDeclaredTypes(MemberInfo member) => member switch
    {
        Type type => type.GetInterfaces().Except(type.BaseType?.GetInterfaces() ?? []).Append(type.BaseType ?? typeof(object)),
        FieldInfo field => [field.FieldType],
        PropertyInfo property => [property.PropertyType],
        MethodInfo { IsSpecialName: false } method => method.GetParameters().Select(static parameter => parameter.ParameterType).Append(method.ReturnType),
        ConstructorInfo constructor => constructor.GetParameters().Select(static parameter => parameter.ParameterType),
        _ => [],
    };

    /// <summary>The member, and the types in its type arguments, as far as they belong to the game.</summary>
    private static IEnumerable<MemberInfo> GetOwn(MemberInfo member)
    {
        Type? type = member as Type ?? member.DeclaringType;
        if (type is null or { IsGenericParameter: true })
            return [];
        // Arrays, references and pointers are unwrapped until a plain type is left.
        if (type.HasElementType)
            return GetOwn(type.GetElementType()!);
        // The arguments are searched even if the type itself is foreign: a list of units counts as
        // a use of the unit type, although the list belongs to the platform.
        Type[] arguments = [.. type.GetGenericArguments(), .. member is MethodInfo { IsGenericMethod: true } method ? method.GetGenericArguments() : []];
        bool isOwn = (type.Assembly == s_Game || type.Assembly == s_Foundation) && !IsGenerated(type) && member.Name[0] != '<';
        return arguments.SelectMany(GetOwn).Concat(isOwn ? [member] : []);
    }

    /// <summary>
    /// Climbs from a member or nested type to the outermost type, which has no declaring type and
    /// so makes the cast valid.
    /// </summary>
    private static Type GetOuter(MemberInfo member) => member.DeclaringType is { } outer ? GetOuter(outer) : (Type)member;

    /// <summary>
    /// A member also counts as generated if any type around it is.
    /// </summary>
    private static bool IsGenerated(MemberInfo member) =>
        member.IsDefined(typeof(CompilerGeneratedAttribute)) || member.IsDefined(typeof(GeneratedCodeAttribute))
        || (member.DeclaringType is { } outer && IsGenerated(outer));

    /// <summary>
    /// Foundation is recognized by its assembly, because its files do not lie below the game's
    /// folder.
    /// </summary>
    private string GetArea(MemberInfo member) => member.Module.Assembly == s_Foundation ? "Foundation" : GetArea(GetFile(member));

    /// <summary>A class may have files in several areas, such as the requests of <see cref="ServerInterface"/>.</summary>
    private string GetFile(MemberInfo member)
    {
        // A property has no code of its own, so its getter stands in for it. Where no line is
        // known, as for fields and abstract methods, the file of the type decides.
        MethodBase? code = member as MethodBase ?? (member as PropertyInfo)?.GetMethod;
        return (code == null ? null : m_Files.GetLine(code, 0)?.File) ?? m_Files.GetFile(member as Type ?? member.DeclaringType!);
    }

    private static string GetArea(string file) => GetPath(file).Split('/')[0];

    /// <summary>
    /// Keeps what follows the root, so a path ending in /src/Game/Units/A.cs becomes Units/A.cs,
    /// and its first part, Units, is the area.
    /// </summary>
    private static string GetPath(string file) => file[(file.LastIndexOf(ROOT, StringComparison.Ordinal) + ROOT.Length)..];
}
