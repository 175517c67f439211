namespace Ironvale.Engine;

/// <summary>
/// All sprites of the loaded sheets by name. A sprite that exists once for each skin ("Teal_Panel", "Slate_Panel") is
/// also there without the skin's name, and then shows the picture of the present one.
/// </summary>
public static class Sprites
{
    private static readonly Dictionary<string, Sprite> s_All = [];
    private static readonly Dictionary<string, Sprite> s_Skinned = [];
    private static string s_Skin = "";

    /// <summary>First part of the names of the skin in use. A change is seen at once, everywhere.</summary>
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

    /// <summary>None when there is no sprite of this name.</summary>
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
