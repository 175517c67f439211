namespace Ironvale.Game;

/// <summary>
/// Makes a beaten figure somewhat sooty, without contour and the band of its side, until it is cleared: nobody may take it for a fighter, but it is
/// still the same toy.
/// </summary>
public sealed class FigurePallor
{
    /// <summary>The share of its light that is left.</summary>
    private const float LIGHT = .76f;

    private static readonly int s_Color = Shader.Property("_Color");

    private readonly (Material Material, Color Color)[] m_Paints;

    public FigurePallor(SceneObject model)
    {
        IEnumerable<Material> paints = model.GetAllBelow<SkinnedRenderer>().SelectMany(static part => part.Materials);
        m_Paints = [.. paints.Select(static paint => (paint, paint.GetColor(s_Color)))];
        foreach ((Material material, Color color) in m_Paints)
            material.SetColor(s_Color, Dim(color));
    }

    public void Clear()
    {
        foreach ((Material material, Color color) in m_Paints)
            material.SetColor(s_Color, color);
    }

    /// <summary>
    /// Negative green and blue are the numbers of a person's skin and hair, and red is all of its light. With a negative mark, Engine/Contours takes
    /// the figure for none, but it keeps the light and colours of its side.
    /// </summary>
    private static Color Dim(Color color) => color.G < 0
        ? new Color(color.R * LIGHT, color.G, color.B, -color.A)
        : new Color(color.R * LIGHT, color.G * LIGHT, color.B * LIGHT, -color.A);
}
