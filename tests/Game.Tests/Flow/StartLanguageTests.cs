/*
 * Maps the locale of the system to a language of the game, or to null if none fits. The region of
 * de-at is ignored, while Chinese is split by script or region: cn and hans lead to zh-CN, mo and
 * hant to zh-TW.
 */
namespace Ironvale.Game.Tests;

public sealed class StartLanguageTests
{
    [Theory]
    [InlineData("de-at", "de")]
    [InlineData("zh-cn", "zh-CN")]
    [InlineData("zh-hans-my", "zh-CN")]
    [InlineData("zh-hant-hk", "zh-TW")]
    [InlineData("zh-mo", "zh-TW")]
    [InlineData("kok-in", null)]
    [InlineData("", null)]
    public void The_first_start_follows_the_system(string locale, string? language) => Assert.Equal(language, GameStartManager.FindLanguage(locale));
}
