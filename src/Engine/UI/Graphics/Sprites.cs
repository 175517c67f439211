namespace Ironvale.Engine;

/// <summary>
/// All sprites of the loaded sheets by name. A sprite with one version per skin ("Teal_Panel", "Slate_Panel") is also available without the
/// prefix, and then follows the current skin.
/// </summary>
public static class Sprites
{
    private static readonly Dictionary<string, Sprite> s_All = [];
    private static readonly Dictionary<string, Sprite> s_Skinned = [];
    private static string s_Skin = "";

    /// <summary>The name prefix of the current skin. Changes apply everywhere immediately.</summary>
    public static string Skin
    {
        get => s_Skin;
        set
        {
            if (s_Skin == value)
                return;
            s_Skin = value;
            foreach ((string name, Sprite sprite) in s_Skinned)
                ApplySkin(name, sprite);
        }
    }

    public static IReadOnlyCollection<string> Names => s_All.Keys;

    /// <summary>Returns null if there is no sprite with this name.</summary>
    public static Sprite? Find(string name)
    {
        if (s_All.TryGetValue(name, out Sprite? sprite) || s_Skinned.TryGetValue(name, out sprite))
            return sprite;
        if (!s_All.TryGetValue($"{s_Skin}_{name}", out Sprite? dressed))
            return null;
        sprite = new Sprite { Name = name, Texture = dressed.Texture };
        sprite.ReplaceWith(dressed);
        return s_Skinned[name] = sprite;
    }

    public static void Add(Sprite sprite) => s_All[sprite.Name] = sprite;

    internal static void Reset()
    {
        s_All.Clear();
        s_Skinned.Clear();
        s_Skin = "";
    }

    private static void ApplySkin(string name, Sprite sprite)
    {
        if (s_All.TryGetValue($"{s_Skin}_{name}", out Sprite? dressed))
            sprite.ReplaceWith(dressed);
    }
}
