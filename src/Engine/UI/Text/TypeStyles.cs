namespace Ironvale.Engine;

/// <summary>The kinds of text that a game uses, by name. Texts of a kind follow at once when it is defined anew.</summary>
public static class TypeStyles
{
    private static readonly Dictionary<string, TypeStyle> s_Styles = [];

    /// <summary>The player's language ("ja", "zh-TW"): Asian ones write some of their shared signs differently.</summary>
    public static string Language
    {
        get => Fonts.Language;
        set => Fonts.Language = value;
    }

    internal static int Changes { get; private set; }

    public static void Define(string name, TypeStyle style)
    {
        s_Styles[name] = style;
        Changes++;
    }

    public static TypeStyle Find(string name) => s_Styles.GetValueOrDefault(name, TypeStyle.Plain);

    internal static void Reset() => s_Styles.Clear();
}
