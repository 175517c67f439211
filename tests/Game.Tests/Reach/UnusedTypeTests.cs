using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Ironvale.Game.Developer;

namespace Ironvale.Game.Tests;

/// <summary>
/// Every type of the game is needed by the program, by content, by a developer scene or by a benchmark, so that newcomers don't take code that
/// never runs for the game. The exceptions have a folder of their own, where each says why it stays.
/// </summary>
public sealed partial class UnusedTypeTests
{
    private static readonly string s_Repository =
        typeof(UnusedTypeTests).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(data => data.Key == "Repository").Value!;

    [Fact]
    public void Only_types_in_the_folder_Unused_are_unused()
    {
        GameWorld.Register();
        Type[] types =
        [
            .. GameWorld.Assemblies.SelectMany(assembly => assembly.GetTypes())
                .Where(type => !type.IsNested && !type.IsDefined(typeof(CompilerGeneratedAttribute))),
        ];
        HashSet<Type?> namedInContent = [.. NamedInContent().Select(Types.Find)];
        HashSet<string> namedInCode = [.. NamedInCode("src/Ironvale", "src/ContentBuild", "bench")];
        HashSet<string> namedInGame = [.. NamedInOtherFilesOfGame()];
        IReadOnlySet<Type> used = TypeReach.From(
            types.Where(type => namedInContent.Contains(type) || namedInCode.Contains(SimpleName(type)) || type.IsAssignableTo(typeof(IDeveloperScene))
                || (TypeReach.HasOnlyConstants(type) && namedInGame.Contains(SimpleName(type)))),
            GameWorld.Assemblies);
        ILookup<string, Type> unused = types.Where(type => !used.Contains(type)).ToLookup(SimpleName);
        string[] kept = [.. Files("src/Game/Unused", "*.cs").Select(Path.GetFileNameWithoutExtension)!];

        Assert.True(kept.All(unused.Contains), "Used after all: " + string.Join(", ", kept.Where(name => !unused.Contains(name))));
        Assert.Empty(unused.Select(sameName => sameName.Key).Except(kept));
    }

    [Fact]
    public void Each_unused_type_says_why_it_stays() =>
        Assert.All(Files("src/Game/Unused", "*.cs"), file => Assert.Contains("<remarks>Unused: ", File.ReadAllText(file)));

    private static string SimpleName(Type type) => type.Name.Split('`')[0];

    private static IEnumerable<string> Files(string folder, string pattern) =>
        Directory.EnumerateFiles(Path.Combine(s_Repository, folder), pattern, SearchOption.AllDirectories);

    /// <summary>Any string value may name a class, except the name of an object.</summary>
    private static IEnumerable<string> NamedInContent() => Words("content", "*.json", TextValue());

    private static IEnumerable<string> NamedInCode(params string[] folders) => folders.SelectMany(folder => Words(folder, "*.cs", Word()));

    /// <summary>For constants, which leave no trace in compiled code. A type is declared in the file of its name.</summary>
    private static IEnumerable<string> NamedInOtherFilesOfGame() =>
        from file in Files("src/Foundation", "*.cs").Concat(Files("src/Game", "*.cs")).Except(Files("src/Game/Unused", "*.cs"))
        let declared = Path.GetFileName(file).Split('.')[0]
        from Match match in Word().Matches(File.ReadAllText(file))
        where match.Value != declared
        select match.Value;

    private static IEnumerable<string> Words(string folder, string files, Regex word) =>
        from file in Files(folder, files)
        from Match match in word.Matches(File.ReadAllText(file))
        select match.Value;

    [GeneratedRegex("""(?<!"name": ")(?<=")\w+(?="(?!:))""")]
    private static partial Regex TextValue();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
