namespace Ironvale.Game;

/// <summary>The colours of a highlight: one for surfaces facing the viewer, one for the rim.</summary>
public sealed class HighlightData
{
    public Color m_InnerColor = Color.Black;
    public Color m_OuterColor = Color.Black;
}
