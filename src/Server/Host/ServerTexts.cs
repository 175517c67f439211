namespace Ironvale.Server;

/// <summary>Localizes server texts in each player's language, using the game's own texts. Only used on the ledger's thread.</summary>
internal sealed class ServerTexts(ServerOptions options)
{
    private const string ENGLISH = "en";

    private readonly Lazy<LanguageSource?> m_Source =
        new(() => options.Sheets.Read(LanguageSource.NAME) is { } json ? new LanguageSource(json) : null);

    /// <summary>A text that is not a known key, such as an alliance name, is returned unchanged.</summary>
    public string Get(string language, string key)
    {
        if (m_Source.Value is not { } source)
            return key;
        string spoken = source.Codes.Contains(language) ? language : ENGLISH;
        return source[spoken].GetValueOrDefault(key) ?? source[ENGLISH].GetValueOrDefault(key) ?? key;
    }
}
