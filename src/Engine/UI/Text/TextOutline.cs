namespace Ironvale.Engine;

/// <summary>Outlines the text on the same object.</summary>
public sealed class TextOutline : GraphicEffect
{
    private float m_Width = 2;

    /// <summary>Canvas units on each side.</summary>
    [Authored]
    public float Width
    {
        get => m_Width;
        set => Change(ref m_Width, value);
    }
}
