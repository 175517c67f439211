using System.Text;
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>One texture with many sprites. Loading it makes them known to <see cref="Engine.Sprites"/>.</summary>
public sealed class SpriteSheet : EngineObject
{
    private const int PIXEL = 4;

    private static readonly JsonSerializerOptions s_Options = new() { IncludeFields = true };

    private readonly Texture m_Texture;
    private readonly float m_Scale;
    private readonly string[] m_Skins;

    private SpriteSheet(Texture texture, Index index)
    {
        m_Texture = texture;
        m_Scale = index.Scale;
        m_Skins = index.Skins;
        Sprites = [.. index.Places.Select(place => Make(place.Key, place.Value))];
    }

    public IReadOnlyList<Sprite> Sprites { get; }

    /// <param name="Width">Of the texture.</param>
    /// <param name="Scale">Pixels of the texture in a canvas unit.</param>
    /// <param name="Skins">Those that it dresses; the first one is worn until another is chosen.</param>
    /// <param name="Places">By the sprites' names.</param>
    public sealed record Index(int Width, float Scale, string[] Skins, Dictionary<string, Place> Places);

    /// <param name="Rect">Pixels from the upper left corner: x, y, width, height.</param>
    /// <param name="Border">Pixels that aren't stretched: left, bottom, right, top.</param>
    /// <param name="Smaller">Where the same picture lies drawn smaller, largest first.</param>
    public sealed record Place(int[] Rect, int[]? Border = null, int[][]? Smaller = null);

    /// <summary>
    /// A file that holds the places, then the texture. Bundles pack it; unpacking a picture format as well would hold up the
    /// first picture of the game.
    /// </summary>
    /// <param name="index">What lies where.</param>
    /// <param name="pixels">Red, green, blue and opacity, row by row from below.</param>
    public static byte[] Write(Index index, ReadOnlySpan<byte> pixels)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.UTF8);
        writer.Write(JsonSerializer.Serialize(index, s_Options));
        writer.Write(pixels);
        return file.ToArray();
    }

    /// <summary>Can run on any thread.</summary>
    public static SpriteSheet Read(byte[] file)
    {
        (Index index, int start) = ReadIndex(file);
        var texture = new Texture(index.Width, (file.Length - start) / index.Width / PIXEL);
        file.AsSpan(start).CopyTo(texture.Pixels);
        return new SpriteSheet(texture, index);
    }

    /// <summary>Every name under which a sprite of the file can be asked for. The texture is left alone.</summary>
    public static IEnumerable<string> ReadNames(byte[] file)
    {
        Index index = ReadIndex(file).Index;
        string worn = index.Skins.Length > 0 ? index.Skins[0] + "_" : "";
        return index.Places.Keys.Concat(index.Places.Keys.Where(name => name.StartsWith(worn, StringComparison.Ordinal)).Select(name => name[worn.Length..]));
    }

    /// <summary>Gives the sprites to everybody who asks for them by name.</summary>
    public SpriteSheet Publish()
    {
        foreach (Sprite sprite in Sprites)
            Engine.Sprites.Add(sprite);
        if (m_Skins.Length > 0 && Engine.Sprites.Skin.Length == 0)
            Engine.Sprites.Skin = m_Skins[0];
        return this;
    }

    private static (Index Index, int Start) ReadIndex(byte[] file)
    {
        using var reader = new BinaryReader(new MemoryStream(file), Encoding.UTF8);
        Index index = JsonSerializer.Deserialize<Index>(reader.ReadString(), s_Options) ?? throw new InvalidDataException("The sheet has no places");
        return (index, (int)reader.BaseStream.Position);
    }

    protected override void Release() => World.DestroyNow(m_Texture);

    private Sprite Make(string name, Place place)
    {
        int[] border = place.Border ?? [0, 0, 0, 0];
        var sprite = new Sprite
        {
            Name = name,
            Texture = m_Texture,
            Uv = ToUv(place.Rect),
            Size = new Vector2(place.Rect[2], place.Rect[3]) / m_Scale,
            Border = new Vector4(border[0], border[1], border[2], border[3]) / m_Scale,
        };
        Sprite last = sprite;
        foreach (int[] smaller in place.Smaller ?? [])
            last = last.Smaller = new Sprite { Name = name, Texture = m_Texture, Uv = ToUv(smaller), Size = sprite.Size };
        return sprite;
    }

    private Rect ToUv(int[] place) => new(
        (float)place[0] / m_Texture.Width,
        1 - (float)(place[1] + place[3]) / m_Texture.Height,
        (float)place[2] / m_Texture.Width,
        (float)place[3] / m_Texture.Height);
}
