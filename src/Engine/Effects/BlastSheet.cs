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
    public static Rect Find(int form, bool isMirrored)
    {
        const float WIDTH = 1f / MOMENTS, HEIGHT = 1f / FORMS;
        return new Rect(isMirrored ? WIDTH : 0, form * HEIGHT, isMirrored ? -WIDTH : WIDTH, HEIGHT);
    }
}
