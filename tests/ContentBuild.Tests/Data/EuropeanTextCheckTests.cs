/*
 * Runs the checks of translated texts on short samples. A null from FindError means that it found
 * no mistake, and the language and the key are passed along with the text.
 */
using Ironvale.ContentBuild.Checks;

namespace Ironvale.ContentBuild.Tests;

public sealed class EuropeanTextCheckTests
{
    [Theory]
    [InlineData("de", "Text_Any", "Zerstöre {0} % der Basis.")]
    [InlineData("fr", "Text_Any", "Trois étoiles : une caisse.")]
    [InlineData("fr", "Text_Any", "Clique sur « Bâtir ».")]
    [InlineData("fr", "Text_Any", "Plus de butin tant que la cale est pleine.")]
    [InlineData("es-US", "Text_Any", "Destruye el {0}% de la base.")]
    [InlineData("de", "Text_Event_Derby_Skarn", "Bau deine Insel aus.")]
    [InlineData("fr", "Text_Tut999_S", "Ouvre ta caisse.")]
    public void Mistakes_are_found(string language, string key, string text) => Assert.NotNull(EuropeanTextCheck.FindError(language, key, text));

    /// <summary>
    /// "Plus tard" shows that "Plus" alone is no mistake, although a sentence with "Plus de" and
    /// "tant que" fails above.
    /// </summary>
    [Theory]
    [InlineData("de", "Text_Any", "Du hast {0}\u00A0% zerstört.")]
    [InlineData("fr", "Text_Any", "«\u00A0Où étiez-vous\u00A0?\u00A0» <color=#FF9A8C>{0}</color>/{1}")]
    [InlineData("fr", "Text_Any", "Plus tard")]
    [InlineData("es-US", "Text_Tut1004_S", "Una caja solo se abre si usted la inicia.")]
    public void Correct_texts_pass(string language, string key, string text) => Assert.Null(EuropeanTextCheck.FindError(language, key, text));

    /// <summary>
    /// "Goldenen Handschlag" still names "Goldener Handschlag", but "Lunette" without "à marées"
    /// doesn't count.
    /// </summary>
    [Theory]
    [InlineData("Zieh den Goldenen Handschlag ans Ufer.", "Goldener Handschlag", true)]
    [InlineData("Baue eine Lunette.", "Lunette à marées", false)]
    public void Names_may_be_inflected_but_not_shortened(string text, string name, bool isNamed) =>
        Assert.Equal(isNamed, TranslatedNameCheck.IsNamed(text, name));
}
