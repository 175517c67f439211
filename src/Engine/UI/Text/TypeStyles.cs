namespace Ironvale.Engine;

/// <summary>The game's type styles by name. Redefining one updates all texts that use it.</summary>
public static class TypeStyles
{
    private static readonly Dictionary<string, TypeStyle> s_Styles = [];

    /// <summary>The player's language ("ja", "zh-TW"); Asian languages draw some shared characters differently.</summary>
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
