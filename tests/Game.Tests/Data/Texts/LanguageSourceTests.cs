/*
 * Reads a language file from JSON bytes and checks that keys match in any case and that an unknown
 * language gives an empty table instead of an exception.
 */
using Xunit;

namespace Ironvale.Game.Tests;

public sealed class LanguageSourceTests
{
    [Fact]
    public void Keys_are_found_in_any_case()
    {
        var source = new LanguageSource("""{ "en": { "Text_ENUM_Free": "Free" } }"""u8.ToArray());

        Assert.Equal("Free", source["en"]["Text_ENUM_FREE"]);
        Assert.Empty(source["fr"]);
    }
}
