using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>A file that says where the sprites of one texture lie. Written by the content tool.</summary>
public sealed class SpriteSheet
{
    private static readonly JsonSerializerOptions s_Options = new() { IncludeFields = true };

    /// <summary>Pixels of the texture in a canvas unit.</summary>
    public float Scale = 1;

    public Dictionary<string, Entry> Sprites = [];

    /// <param name="Place">Pixels from the upper left corner: x, y, width, height.</param>
    /// <param name="Border">Pixels: left, bottom, right, top.</param>
    /// <param name="Size">Canvas units, where they don't follow from the place.</param>
    /// <param name="Smaller">Places of the same picture drawn smaller, largest first.</param>
    public sealed record Entry(int[] Place, int[]? Border = null, float[]? Size = null, int[][]? Smaller = null);

    public string Write() => JsonSerializer.Serialize(this, s_Options);

    public static SpriteSheet Read(string text) =>
        JsonSerializer.Deserialize<SpriteSheet>(text, s_Options) ?? throw new JsonException("A sprite sheet is never null");

    /// <summary>Makes the sprites known to <see cref="Engine.Sprites"/>.</summary>
    public void Load(Texture texture)
    {
        foreach ((string name, Entry entry) in Sprites)
            Engine.Sprites.Add(Make(name, entry, texture));
    }

    private Sprite Make(string name, Entry entry, Texture texture)
    {
        int[] border = entry.Border ?? [0, 0, 0, 0];
        Vector2 size = entry.Size is [var width, var height] ? new Vector2(width, height) : new Vector2(entry.Place[2], entry.Place[3]) / Scale;
        var sprite = new Sprite
        {
            Name = name,
            Texture = texture,
            Uv = ToUv(entry.Place, texture),
            Size = size,
            Border = new Vector4(border[0], border[1], border[2], border[3]) / Scale,
        };
        Sprite last = sprite;
        foreach (int[] place in entry.Smaller ?? [])
            last = last.Smaller = new Sprite { Name = name, Texture = texture, Uv = ToUv(place, texture), Size = size };
        return sprite;
    }

    private static Rect ToUv(int[] place, Texture texture) => new(
        (float)place[0] / texture.Width,
        1 - (float)(place[1] + place[3]) / texture.Height,
        (float)place[2] / texture.Width,
        (float)place[3] / texture.Height);
}
