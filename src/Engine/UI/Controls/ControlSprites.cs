namespace Ironvale.Engine;

/// <summary>The sprites of a control's states, found by the name of its normal sprite.</summary>
internal sealed record ControlSprites(Sprite? Hover, Sprite? Pressed, Sprite? Disabled)
{
    private static readonly Dictionary<Sprite, ControlSprites> s_Known = [];

    public static ControlSprites Of(Sprite sprite)
    {
        if (!s_Known.TryGetValue(sprite, out ControlSprites? states))
        {
            string name = sprite.Name;
            s_Known[sprite] = states = new(Sprites.Find(name + "_Hover"), Sprites.Find(name + "_Pressed"), Sprites.Find(name + "_Disabled"));
        }

        return states;
    }

    public static void Reset() => s_Known.Clear();
}
