namespace Ironvale.Server;

/// <summary>Localizes server texts in each player's language, using the game's own texts. Only used on the ledger's thread.</summary>
internal sealed class ServerTexts(ServerOptions options)
{
    private readonly Lazy<LanguageSource?> m_Source =
        new(() => options.Sheets.Read(LanguageSource.NAME) is { } json ? new LanguageSource(json) : null);

    /// <summary>Returns the language itself if the game has texts in it, otherwise English.</summary>
    public string Choose(string language) => m_Source.Value?.Codes.Contains(language) == true ? language : Languages.ENGLISH;

    /// <summary>A text that is not a known key is returned unchanged.</summary>
    public string Get(string language, string key)
    {
        if (m_Source.Value is not { } source)
            return key;
        return source[Choose(language)].GetValueOrDefault(key) ?? source[Languages.ENGLISH].GetValueOrDefault(key) ?? key;
    }
}
