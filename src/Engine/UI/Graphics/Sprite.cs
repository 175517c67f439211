namespace Ironvale.Engine;

/// <summary>A part of a texture that is drawn as one picture.</summary>
public sealed class Sprite : EngineObject
{
    /// <summary>Rises when any sprite got another picture; whatever shows sprites looks again.</summary>
    internal static int Changes { get; private set; }

    public required Texture Texture { get; set; }

    /// <summary>Its part of the texture; (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public Rect Uv { get; set; } = new(0, 0, 1, 1);

    /// <summary>In canvas units.</summary>
    public Vector2 Size { get; set; }

    /// <summary>Widths of the edges that keep their size when it is stretched: left, bottom, right, top, in canvas units.</summary>
    public Vector4 Border { get; set; }

    /// <summary>The same picture drawn for smaller places.</summary>
    internal Sprite? Smaller { get; set; }

    /// <summary>A whole texture as a sprite, a pixel to a unit.</summary>
    public static Sprite Of(Texture texture) =>
        new() { Name = texture.Name, Texture = texture, Size = new Vector2(texture.Width, texture.Height) };

    /// <summary>The version that has enough pixels for a place, and not many more.</summary>
    internal Sprite For(float pixels)
    {
        Sprite best = this;
        while (best.Smaller is { } smaller && smaller.Uv.Width * smaller.Texture.Width >= pixels * .9f)
            best = smaller;
        return best;
    }

    /// <summary>Shows from now on what another one shows. Its name stays.</summary>
    internal void ReplaceWith(Sprite other)
    {
        (Texture, Uv, Size, Border, Smaller) = (other.Texture, other.Uv, other.Size, other.Border, other.Smaller);
        Changes++;
    }
}
