/*
 * Checks that SourceNumber.Of gives another number after a change to the source of a project the
 * game is built from. The project list comes from the game assembly's own references, and each
 * project is mimicked by a folder with one Code.cs in a temporary folder.
 */
using System.Reflection;
using Ironvale.ContentBuild.Packing;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Tests;

public sealed class SourceNumberTests : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(m_Folder, true);

    /// <summary>A server would otherwise let a game play whose rules differ from its own.</summary>
    [Fact]
    public void Number_changes_with_every_project_of_the_game()
    {
        Assembly game = typeof(GameWorld).Assembly;
        string[] projects =
        [
            .. game.GetReferencedAssemblies().Append(game.GetName()).Select(assembly => assembly.Name!)
                .Where(name => name.StartsWith("Ironvale.", StringComparison.Ordinal)).Select(name => name["Ironvale.".Length..]),
        ];
        foreach (string project in projects)
            Write(project, "");

        // Assert.All passes on an empty list, so this guards against a filter that finds nothing.
        Assert.Contains("Game", projects);
        Assert.All(projects, project =>
        {
            // Taken anew for each project, as the changes to earlier ones stay in place.
            int before = SourceNumber.Of(m_Folder);
            Write(project, "class Change;");
            Assert.NotEqual(before, SourceNumber.Of(m_Folder));
        });
    }

    private void Write(string project, string text) =>
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(m_Folder, project)).FullName, "Code.cs"), text);
}
