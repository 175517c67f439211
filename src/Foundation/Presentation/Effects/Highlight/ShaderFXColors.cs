namespace Ironvale.Game;

/// <summary>The colours of all highlights and flashes.</summary>
public sealed class ShaderFXColors
{
    /// <summary>By <see cref="FlashColor"/>.</summary>
    public Color[] m_VertexFlashColors = [];

    /// <summary>By <see cref="ShaderHighlightColor"/>.</summary>
    public HighlightData[] m_HighlightColors = [];
}
