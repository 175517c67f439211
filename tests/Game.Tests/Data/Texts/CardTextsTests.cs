/*
 * Checks how the raw string of a stat becomes the text on a card. The format name selects the
 * conversion, the current language selects the separators, and a value that is no number is looked
 * up as a text key. Tests that depend on a language set it, or load a source, before they format.
 */
namespace Ironvale.Game.Tests;

public class CardTextsTests : GameTest
{
    /// <summary>
    /// To a percentage the value is multiplied by 100 (0.25 gives 25 %), to a number it is divided
    /// (25 gives 0.25). The inverted formats show the rest of the whole: 1 - 0.2 and 100 - 20 both
    /// give 80 %. An empty format adds nothing.
    /// </summary>
    [Theory]
    [InlineData("0.25", "NumberToPercentage", "25 %")]
    [InlineData("0.15", "NumberToPercentage", "15 %")]
    [InlineData("25", "PercentageToNumber", "0.25")]
    [InlineData("0.2", "NumberToInvertedPercentage", "80 %")]
    [InlineData("20", "InvertedPercentage", "80 %")]
    [InlineData("20", "AsPercentage", "20 %")]
    [InlineData("20", "", "20")]
    [InlineData("1894", "AsNumber", "1 894")]
    public void StatsFollowTheirFormat(string value, string format, string text) => Assert.Equal(text, CardTexts.FormatStats(value, format));

    /// <summary>
    /// The input has a decimal point whatever the language is; 2.5 as it stands and 250 / 100 both
    /// come out as 2,5.
    /// </summary>
    [Theory]
    [InlineData("2.5", "AsNumber")]
    [InlineData("250", "PercentageToNumber")]
    public void StatsHaveTheDecimalSeparatorOfTheLanguage(string value, string format)
    {
        LocUtil.SetLanguage("de");
        Assert.Equal("2,5", CardTexts.FormatStats(value, format));
    }

    /// <summary>Screens compute what the next level adds from the texts of both levels.</summary>
    [Theory]
    [InlineData("1073.5", "en")]
    [InlineData("1073.5", "de")]
    public void StatsCanBeReadAgainInEveryLanguage(string value, string language)
    {
        LocUtil.SetLanguage(language);
        // 1073.5 gets a thousands separator as well as a decimal one, so reading has to undo both.
        Assert.True(NumberFormat.TryRead(CardTexts.FormatStats(value, "AsNumber"), out float number));
        Assert.Equal(1073.5f, number);
    }

    [Fact]
    public void ANonNumericValueIsATextKey()
    {
        LocUtil.UpdateSources(new LanguageSource("{\"en\":{\"Text_Far\":\"far\"}}"u8.ToArray()));
        Assert.Equal("far", CardTexts.FormatStats("Text_Far", "PercentageToNumber"));
        // The format asked for a division, but the text comes back as it is, with a warning in the
        // log.
        Assert.Contains(Lines, line => line.Kind == LogKind.Warning);
    }
}
