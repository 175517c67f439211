namespace Ironvale.Game;

/// <summary>The values of the shader that draws ruins and wrecks.</summary>
internal static class BurntPaint
{
    public const string SHADER = "Brask/Standard/Burnt";

    /// <param name="left">The share of the paint that is still seen.</param>
    /// <param name="dust">The share of dust in what covers the rest. It has the colour of the ground; everything else is soot.</param>
    public static Color Make(float left, float dust) => new(left, dust, 0);
}
