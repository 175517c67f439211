/*
 * Compares the uses that AreaUses finds in the compiled game with a list of allowed areas. An area
 * without a row is restricted only by the ban on Developer.
 */
namespace Ironvale.Game.Tests;

/// <summary>Keeps a fight free of what surrounds it, so that it can be understood, tested and simulated alone.</summary>
public sealed class AreaTests
{
    /// <summary>
    /// Reading the whole assembly is slow work to repeat, so the result is shared by all cases.
    /// </summary>
    private static readonly AreaUse[] s_Uses = AreaUses.Read();

    [Theory]
    [InlineData("Units", "Bases Battle Behaviours Presentation Terrain")]
    [InlineData("Behaviours", "Battle Presentation Terrain Units")]
    [InlineData("Spells", "Battle Behaviours Cards Economy Presentation Terrain Units")]
    [InlineData("Presentation", "Battle Behaviours Spells Terrain Units")]
    [InlineData("Terrain", "Battle Units")]
    [InlineData("Net", "")]
    public void Area_uses_only(string area, string others)
    {
        // Foundation is open to every area. For Net the split gives one empty name, which matches
        // no area, so only Foundation remains.
        string[] allowed = ["Foundation", .. others.Split(' ')];
        AssertNone(s_Uses.Where(use => use.From == area && !allowed.Contains(use.To)));
    }

    [Fact]
    public void Players_need_nothing_of_the_developer_scenes() => AssertNone(s_Uses.Where(static use => use.To == "Developer"));

    /// <summary>
    /// The uses are listed in the failure message, so that each offending place can be found from
    /// the test output.
    /// </summary>
    private static void AssertNone(IEnumerable<AreaUse> uses) => Assert.True(!uses.Any(), $"""
        Let the other area subscribe to an event, pass it the value, or move the type to where it belongs:
        {string.Join('\n', uses.Select(static use => $"{use.Place} uses {use.Type} of {use.To}"))}
        """);
}
