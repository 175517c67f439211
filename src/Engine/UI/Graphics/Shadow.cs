namespace Ironvale.Engine;

/// <summary>A hard drop shadow for the graphic on the same object.</summary>
public sealed class Shadow : GraphicEffect
{
    private Vector2 m_Offset = new(0, -2);

    /// <summary>In canvas units; y points up.</summary>
    [Authored]
    public Vector2 Offset
    {
        get => m_Offset;
        set => Change(ref m_Offset, value);
    }
}
