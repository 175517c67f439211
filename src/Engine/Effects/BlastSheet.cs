namespace Ironvale.Engine;

/// <summary>
/// The pictures of fireballs, which the build of the content has made by simulating burning gas. For each point, they hold how much gas there is (red),
/// how much light its surface gets (green), and its heat (blue).
/// </summary>
internal static class BlastSheet
{
    /// <summary>The number of different ones, one above the other. Each is also shown mirrored.</summary>
    public const int FORMS = 3;

    /// <summary>From left to right; the shader knows it as well.</summary>
    public const int MOMENTS = 16;

    /// <summary>Returns the part of the texture with the first moment of a form.</summary>
    public static Rect Find(int form, bool isMirrored) => FindFirst(isMirrored) with { Y = form / (float)FORMS, Height = 1f / FORMS };

    /// <summary>Returns the part with the first moment of a texture with a single form.</summary>
    public static Rect FindFirst(bool isMirrored)
    {
        const float WIDTH = 1f / MOMENTS;
        return new Rect(isMirrored ? WIDTH : 0, 0, isMirrored ? -WIDTH : WIDTH, 1);
    }
}
