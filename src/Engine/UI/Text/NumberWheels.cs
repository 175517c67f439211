namespace Ironvale.Engine;

/// <summary>Spaces the digits of the text on the same object like the wheels of a counter. Leading zeros are drawn in its own colour.</summary>
public sealed class NumberWheels : GraphicEffect
{
    private float m_Width = 20;

    /// <summary>Of one wheel, in canvas units.</summary>
    [Authored]
    public float Width
    {
        get => m_Width;
        set => Change(ref m_Width, value);
    }
}
