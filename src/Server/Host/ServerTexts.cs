namespace Ironvale.Server;

/// <summary>
/// What the server has to say, in the language of each player. The texts are those of the game; they are asked for
/// only by work on the ledger.
/// </summary>
internal sealed class ServerTexts(ServerOptions options)
{
    private const string ENGLISH = "en";

    private readonly Lazy<LanguageSource?> m_Source =
        new(() => options.Sheets.Read(LanguageSource.NAME) is { } json ? new LanguageSource(json) : null);

    /// <summary>A text without a key in the game, like the name of an alliance, is said as it stands.</summary>
    public string Get(string language, string key)
    {
        if (m_Source.Value is not { } source)
            return key;
        string spoken = source.Codes.Contains(language) ? language : ENGLISH;
        return source[spoken].GetValueOrDefault(key) ?? source[ENGLISH].GetValueOrDefault(key) ?? key;
    }
}
