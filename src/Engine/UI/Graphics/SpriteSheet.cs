using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>One texture with many sprites. Loading it registers them with <see cref="Engine.Sprites"/>.</summary>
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

    /// <param name="Width">Width of the texture.</param>
    /// <param name="Height">Height of the texture.</param>
    /// <param name="Scale">Texture pixels per canvas unit.</param>
    /// <param name="Skins">The skins it provides; the first is the default.</param>
    /// <param name="Places">The regions by sprite name.</param>
    public sealed record Index(int Width, int Height, float Scale, string[] Skins, Dictionary<string, Place> Places);

    /// <param name="Rect">Pixels from the upper left corner: x, y, width, height.</param>
    /// <param name="Border">Nine-slice borders in pixels: left, bottom, right, top.</param>
    /// <param name="Smaller">The regions of its lower-resolution versions, largest first.</param>
    public sealed record Place(int[] Rect, int[]? Border = null, int[][]? Smaller = null);

    /// <summary>
    /// Writes the index followed by the deflated pixels. Decoding an image format would delay the first frame.
    /// </summary>
    /// <param name="index">The sprites' regions.</param>
    /// <param name="pixels">RGBA, bottom row first.</param>
    public static byte[] Write(Index index, ReadOnlySpan<byte> pixels)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.UTF8);
        writer.Write(JsonSerializer.Serialize(index, s_Options));
        using (var packer = new DeflateStream(file, CompressionLevel.Optimal, leaveOpen: true))
            packer.Write(pixels);
        return file.ToArray();
    }

    /// <summary>Can run on any thread.</summary>
    /// <param name="file">Reads it; called again if the texture is needed more than once.</param>
    public static SpriteSheet Read(Func<byte[]> file)
    {
        byte[]? known = file();
        (Index index, int start) = ReadIndex(known);
        return new SpriteSheet(new ImageTexture(index.Width, index.Height, Unpack), index);

        byte[] Unpack()
        {
            byte[] bytes = Interlocked.Exchange(ref known, null) ?? file();
            var pixels = new byte[index.Width * index.Height * PIXEL];
            using var packed = new DeflateStream(new MemoryStream(bytes, start, bytes.Length - start), CompressionMode.Decompress);
            packed.ReadExactly(pixels);
            return pixels;
        }
    }

    /// <summary>Returns every name by which the file's sprites can be found, without decoding the texture.</summary>
    public static IEnumerable<string> ReadNames(byte[] file)
    {
        Index index = ReadIndex(file).Index;
        string worn = index.Skins.Length > 0 ? index.Skins[0] + "_" : "";
        return index.Places.Keys.Concat(index.Places.Keys.Where(name => name.StartsWith(worn, StringComparison.Ordinal)).Select(name => name[worn.Length..]));
    }

    /// <summary>Registers the sprites for lookup by name.</summary>
    public SpriteSheet Publish()
    {
        foreach (Sprite sprite in Sprites)
            Engine.Sprites.Add(sprite);
        if (m_Skins.Length > 0 && Engine.Sprites.Skin.Length == 0)
            Engine.Sprites.Skin = m_Skins[0];
        return this;
    }

    /// <summary>Uploads the texture in advance, so that the first use of a sprite is faster.</summary>
    public void Send() => m_Texture.Send();

    private static (Index Index, int Start) ReadIndex(byte[] file)
    {
        using var reader = new BinaryReader(new MemoryStream(file), Encoding.UTF8);
        Index index = JsonSerializer.Deserialize<Index>(reader.ReadString(), s_Options) ?? throw new InvalidDataException("The sprite sheet has no index");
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
