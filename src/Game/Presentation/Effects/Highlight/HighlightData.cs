namespace Ironvale.Game;

/// <summary>Light on a model: towards the viewer and along its rim.</summary>
public sealed class HighlightData
{
    public Color m_InnerColor = Color.Black;
    public Color m_OuterColor = Color.Black;
}
