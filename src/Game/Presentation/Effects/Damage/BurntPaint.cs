namespace Ironvale.Game;

/// <summary>Draws ruins and wrecks with a share of their paint, and soot and dust over the rest.</summary>
internal static class BurntPaint
{
    private static readonly int s_Color = Shader.Property("_Color");

    /// <summary>All others are copies, which share its draw call.</summary>
    private static Material? s_Original;

    static BurntPaint() => Host.OnReset(static () => s_Original = null);

    /// <summary>Replaces the materials of a model by one that can burn.</summary>
    public static Material Cover(SkinnedRenderer model) => model.Material = (s_Original ??= new Material("Brask/Standard/Burnt")).Copy();

    /// <param name="left">The share of the paint that is still seen.</param>
    /// <param name="dust">The share of dust in what covers the rest. It has the colour of the ground; everything else is soot.</param>
    /// <param name="embers">How much the char still glows.</param>
    public static void Set(Material material, float left, float dust, float embers = 0) => material.SetColor(s_Color, new Color(left, dust, embers));
}
