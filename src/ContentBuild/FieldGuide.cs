/*
 * Prints the authored members of one class with their types, default values and documentation.
 * Write registers the game world, finds the class by name and reads the XML documentation of the
 * game and engine assemblies into one dictionary. Its keys are documentation IDs, which KeyOf
 * rebuilds from reflection to match members with their comments. Defaults are read from a freshly
 * created instance.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Ironvale.ContentBuild;

/// <summary>Lists what content may set in a behaviour, component or data asset, with the comments of the source code.</summary>
internal static partial class FieldGuide
{
    /// <returns>False if there is no such class.</returns>
    public static bool Write(string className, TextWriter output)
    {
        Game.GameWorld.Register();
        if (Types.Find(className) is not { } type)
            return false;

        // ToDictionary throws on a repeated key, so DistinctBy keeps the first comment, with game
        // assemblies ahead of the engine.
        Dictionary<string, string> comments = Game.GameWorld.Assemblies.Append(typeof(EngineObject).Assembly)
            .SelectMany(ReadComments).DistinctBy(comment => comment.Key).ToDictionary();
        output.WriteLine($"{type.Name}: {comments.GetValueOrDefault("T:" + type.FullName)}");
        // An abstract class cannot be created, so its members are listed without defaults. Other
        // classes need a parameterless constructor, which may be private.
        object? sample = type.IsAbstract ? null : Activator.CreateInstance(type, nonPublic: true);
        foreach (AuthoredMember member in AuthoredType.Of(type).Members)
            output.WriteLine($"  {member.Name} ({Name(member.Type)}{Default(member, sample)}) {comments.GetValueOrDefault(KeyOf(member.Info))}");
        if (Tuner.ColumnsOf(type).Order(StringComparer.Ordinal).ToList() is { Count: > 0 } columns)
            output.WriteLine($"  Columns of numbers.csv: {string.Join(", ", columns)}");
        return true;
    }

    /// <summary>
    /// Enums show their possible values. Generic names lose the arity after the backtick, and their
    /// arguments are named recursively: List&lt;float&gt; becomes "List of Single".
    /// </summary>
    private static string Name(Type type) => type.IsEnum
        ? string.Join(" | ", Enum.GetNames(type))
        : type.IsGenericType ? $"{type.Name.Split('`')[0]} of {string.Join(", ", type.GetGenericArguments().Select(Name))}" : type.Name;

    /// <summary>
    /// Zero and false are shown, but null, empty strings and values of other types, such as lists,
    /// add nothing to the line.
    /// </summary>
    private static string Default(AuthoredMember member, object? sample) =>
        sample != null && member.Get(sample) is { } value and (bool or int or float or double or string or Enum) && !Equals(value, "") ? $", {value}" : "";

    /// <summary>
    /// The declaring type is used because documentation files an inherited member under the class
    /// that declares it.
    /// </summary>
    private static string KeyOf(MemberInfo member) => $"{(member is FieldInfo ? "F" : "P")}:{member.DeclaringType!.FullName}.{member.Name}";

    /// <summary>
    /// Expects the XML file beside the assembly; loading throws if it is absent.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, string>> ReadComments(Assembly assembly) =>
        XDocument.Load(Path.ChangeExtension(assembly.Location, ".xml")).Descendants("member")
            .Select(member => KeyValuePair.Create(member.Attribute("name")!.Value, Flatten(member.Element("summary"))));

    /// <summary>A reference to code is written as the name that it refers to.</summary>
    private static string Flatten(XElement? summary) => summary == null ? "" : Blanks().Replace(string.Concat(summary.Nodes().Select(static node =>
        node is XElement element && element.Attribute("cref") is { } code
            ? code.Value.Split('.')[^1]
            : node is XElement other ? other.Value : ((XText)node).Value)), " ").Trim();

    /// <summary>
    /// Joins the line breaks and indentation of a summary into single spaces, so that each member
    /// stays on one line.
    /// </summary>
    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();
}
