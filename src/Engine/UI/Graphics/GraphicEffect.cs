/*
 * Keeps an effect's colour and invalidates the Graphic beside it when the effect is enabled,
 * disabled or given a different setting.
 */
namespace Ironvale.Engine;

/// <summary>Modifies the look of the graphic on the same object.</summary>
public abstract class GraphicEffect : Behaviour
{
    private Color m_Color = Color.Black;

    [Authored]
    public Color Color
    {
        get => m_Color;
        set => Change(ref m_Color, value);
    }

    protected internal override void WhenEnabled() => Get<Graphic>()?.Invalidate();

    protected internal override void WhenDisabled() => Get<Graphic>()?.Invalidate();

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        // Without an object there is no graphic to look up, so only the field changes.
        if (Object != null)
            Get<Graphic>()?.Invalidate();
    }
}
