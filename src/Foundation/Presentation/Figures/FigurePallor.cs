namespace Ironvale.Game;

/// <summary>Makes a beaten figure dark and grey, without contour and the band of its side, until it is cleared: nobody may take it for a fighter.</summary>
public sealed class FigurePallor
{
    /// <summary>The share of its light that is left.</summary>
    private const float LIGHT = .42f;

    /// <summary>The alpha in place of a mark, which Engine/Contours takes neither for a figure nor for the ground beside one.</summary>
    private const float UNMARKED = .8f;

    private static readonly int s_Color = Shader.Property("_Color"), s_VertColor = Shader.Property("_VertColor");

    /// <summary>Grey light that is added to what is left of its colours.</summary>
    private static readonly Color s_Veil = new(.36f, .34f, .33f, .5f);

    private readonly (Material Material, Color Color)[] m_Paints;

    public FigurePallor(SceneObject model)
    {
        IEnumerable<Material> paints = model.GetAllBelow<SkinnedRenderer>().SelectMany(static part => part.Materials);
        m_Paints = [.. paints.Select(static paint => (paint, paint.GetColor(s_Color)))];
        foreach ((Material material, Color color) in m_Paints)
        {
            material.SetColor(s_Color, Dim(color));
            material.SetColor(s_VertColor, s_Veil);
        }
    }

    public void Clear()
    {
        foreach ((Material material, Color color) in m_Paints)
        {
            material.SetColor(s_Color, color);
            material.SetColor(s_VertColor, Color.Black.WithAlpha(0));
        }
    }

    /// <summary>Negative green and blue are the numbers of a person's skin and hair, and red is all of its light.</summary>
    private static Color Dim(Color color) => color.G < 0
        ? new Color(color.R * LIGHT, color.G, color.B, UNMARKED)
        : new Color(color.R * LIGHT, color.G * LIGHT, color.B * LIGHT, UNMARKED);
}
