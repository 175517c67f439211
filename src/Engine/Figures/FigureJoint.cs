/*
 * Layers the pose of one UI element over the rest values read from it at construction. In each
 * posing pass SpriteFigure calls ResetPose, then Sample for the tracks in ascending order, then
 * Apply, which alone writes to the element. Dress only stores the skin part, so it shows at the
 * next Apply.
 */
namespace Ironvale.Engine;

/// <summary>One element of a figure: its rest pose as the template has it, its part of the skin, and the pose of this frame.</summary>
internal sealed class FigureJoint(RectTransform rect)
{
    private readonly Graphic? m_Graphic = rect.Get<Graphic>();
    private readonly Group? m_Group = rect.Get<Group>();
    private readonly Vector2 m_RestPosition = rect.AnchoredPosition;
    private readonly Quaternion m_RestRotation = rect.LocalRotation;
    private readonly Vector3 m_RestScale = rect.LocalScale;
    private readonly Color m_RestColor = rect.Get<Graphic>()?.Color ?? Color.White;
    private readonly float m_RestAlpha = rect.Get<Group>()?.Alpha ?? 1;
    private FigureSkinPart? m_Part;
    private Vector2 m_Move;
    private float m_Turn, m_Scale, m_Width;
    private float? m_Alpha;
    private Color m_Tint;
    private Sprite? m_Sprite, m_RestSprite;
    private bool m_ReplacesSprite;

    public void Dress(FigureSkinPart? part) => m_Part = part;

    public void ResetPose()
    {
        m_Move = default;
        m_Turn = 0;
        m_Scale = 1;
        m_Width = 1;
        m_Alpha = null;
        m_Tint = Color.White;
        m_Sprite = null;
    }

    public void Sample(FigureKeys keys, float time)
    {
        // A missing curve keeps what a lower track has sampled, or else the reset value, so a
        // later call overwrites only what it keys.
        m_Move = new Vector2(keys.X?.Evaluate(time) ?? m_Move.X, keys.Y?.Evaluate(time) ?? m_Move.Y);
        m_Turn = keys.Turn?.Evaluate(time) ?? m_Turn;
        m_Scale = keys.Scale?.Evaluate(time) ?? m_Scale;
        m_Width = keys.Width?.Evaluate(time) ?? m_Width;
        m_Alpha = keys.Alpha?.Evaluate(time) ?? m_Alpha;
        m_Tint = keys.Tint?.Evaluate(time) ?? m_Tint;
        // The last key at or before the time wins, which relies on their order; before the first
        // one, a lower track's sprite stays.
        foreach (FigureSpriteKey key in keys.Sprites)
        {
            if (key.Time <= time)
                m_Sprite = key.Sprite;
        }
    }

    public void Apply()
    {
        rect.AnchoredPosition = m_RestPosition + m_Move;
        rect.LocalRotation = m_RestRotation * Maths.FromEuler(new Vector3(0, 0, m_Turn));
        rect.LocalScale = m_RestScale * new Vector3(m_Scale * m_Width, m_Scale, 1);

        Color color = m_RestColor * (m_Part?.Tint ?? Color.White) * m_Tint;
        m_Group?.Alpha = m_Alpha ?? m_RestAlpha;
        // A keyed alpha goes to the group if there is one; otherwise it replaces the graphic's
        // alpha instead of multiplying it.
        m_Graphic?.Color = m_Group == null && m_Alpha is { } alpha ? color.WithAlpha(alpha) : color;
        if (m_Graphic is Image image)
            ApplySprite(image, m_Sprite ?? m_Part?.Sprite);
    }

    /// <summary>While neither a key nor the skin replaces the sprite, other code may change it.</summary>
    private void ApplySprite(Image image, Sprite? replacement)
    {
        // Read only if the last call replaced nothing, or the replacement itself would be kept as
        // the sprite to return to.
        if (!m_ReplacesSprite)
            m_RestSprite = image.Sprite;
        m_ReplacesSprite = replacement != null;
        image.Sprite = replacement ?? m_RestSprite;
    }
}
