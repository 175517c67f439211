namespace Ironvale.Engine;

/// <summary>A hard shadow of the graphic beside it.</summary>
public sealed class Shadow : GraphicEffect
{
    private Vector2 m_Offset = new(0, -2);

    /// <summary>Canvas units; y runs up.</summary>
    [Authored]
    public Vector2 Offset
    {
        get => m_Offset;
        set => Change(ref m_Offset, value);
    }
}
