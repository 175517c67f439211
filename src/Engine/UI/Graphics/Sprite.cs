namespace Ironvale.Engine;

/// <summary>A region of a texture that is drawn as one image.</summary>
public sealed class Sprite : EngineObject
{
    /// <summary>Incremented when any sprite is replaced, so that graphics rebuild.</summary>
    internal static int Changes { get; private set; }

    public required Texture Texture { get; set; }

    /// <summary>Its region of the texture; (0, 0) is the lower left corner, (1, 1) the upper right.</summary>
    public Rect Uv { get; set; } = new(0, 0, 1, 1);

    /// <summary>In canvas units.</summary>
    public Vector2 Size { get; set; }

    /// <summary>The nine-slice borders: left, bottom, right, top, in canvas units.</summary>
    public Vector4 Border { get; set; }

    /// <summary>A lower-resolution version for small sizes.</summary>
    internal Sprite? Smaller { get; set; }

    /// <summary>Creates a sprite of a whole texture, at one pixel per unit.</summary>
    public static Sprite Of(Texture texture) =>
        new() { Name = texture.Name, Texture = texture, Size = new Vector2(texture.Width, texture.Height) };

    /// <summary>Returns the smallest version with enough pixels for a given size.</summary>
    internal Sprite For(float pixels)
    {
        Sprite best = this;
        while (best.Smaller is { } smaller && smaller.Uv.Width * smaller.Texture.Width >= pixels * .9f)
            best = smaller;
        return best;
    }

    /// <summary>Takes over another sprite's image but keeps its own name.</summary>
    internal void ReplaceWith(Sprite other)
    {
        Texture = other.Texture;
        Uv = other.Uv;
        Size = other.Size;
        Border = other.Border;
        Smaller = other.Smaller;
        Changes++;
    }
}
