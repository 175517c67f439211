using System.Text.Json;

namespace Ironvale.Rules;

/// <summary>All localized texts: an object of languages, each with its texts by key.</summary>
public sealed class LanguageSource
{
    /// <summary>The name under which the texts are stored next to the sheets.</summary>
    public const string NAME = "LanguageSource";

    private readonly JsonDocument m_Languages;
    private readonly Dictionary<string, Dictionary<string, string>> m_Read = [];

    public LanguageSource(ReadOnlyMemory<byte> json)
    {
        m_Languages = JsonDocument.Parse(json);
        Codes = [.. m_Languages.RootElement.EnumerateObject().Select(static language => language.Name)];
    }

    public IReadOnlyList<string> Codes { get; }

    /// <summary>The texts of one language, parsed on first use. Keys are case-insensitive.</summary>
    public IReadOnlyDictionary<string, string> this[string code]
    {
        get
        {
            if (!m_Read.TryGetValue(code, out Dictionary<string, string>? texts))
            {
                texts = m_Languages.RootElement.TryGetProperty(code, out JsonElement language)
                    ? language.EnumerateObject().ToDictionary(
                        static text => text.Name, static text => text.Value.GetString() ?? "", StringComparer.OrdinalIgnoreCase)
                    : [];
                m_Read[code] = texts;
            }

            return texts;
        }
    }
}
