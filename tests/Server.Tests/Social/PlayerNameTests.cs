/*
 * Checks that names may mix letters of several scripts with spaces and digits, but not with
 * letters that show as blanks.
 */
namespace Ironvale.Server.Tests;

public class PlayerNameTests
{
    /// <summary>
    /// Unicode classes U+3164 and U+FFA0 as letters, so a check for letters alone would let them
    /// pass.
    /// </summary>
    [Theory]
    [InlineData("Captain Rook", true)]
    [InlineData("홍길동 선장", true)]
    [InlineData("Ćwikła 7", true)]
    [InlineData("\u3164\u3164\u3164", false)]
    [InlineData("Captain\u3164Rook", false)]
    [InlineData("Rook\uFFA0", false)]
    public void Names_may_use_letters_of_any_script_that_can_be_seen(string name, bool isAllowed) =>
        Assert.Equal(isAllowed, PlayerNameRules.IsWellFormed(name));
}
