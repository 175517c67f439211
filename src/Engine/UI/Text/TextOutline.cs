namespace Ironvale.Engine;

/// <summary>A rim around the letters of the text beside it.</summary>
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
