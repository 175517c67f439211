namespace Ironvale.Game.UI;

/// <summary>A picture of what has changed for a unit. It is as small as the bar beside which it is, so that it hides nobody.</summary>
public sealed class StatusBadge : Behaviour
{
    /// <summary>In canvas units, from its middle to its rim.</summary>
    public const float RADIUS = 11.5f;

    /// <summary>For so long, it swells when it appears, and by how much.</summary>
    private const float SWELL_SECONDS = .3f, SWELLING = .35f;

    private float m_Seconds;

    [Authored] private Image m_Plate = null!, m_Picture = null!;
    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;

    /// <summary>Of news that are good for the player, and of bad ones.</summary>
    [Authored] private Color m_Good = Color.White, m_Bad = Color.White;

    /// <summary>After its anchor has placed it.</summary>
    public override int Order => 310;

    /// <param name="effect">Where it stays.</param>
    /// <param name="picture">Of the status.</param>
    /// <param name="isGood">For the player.</param>
    public void Show(Transform effect, Sprite? picture, bool isGood)
    {
        m_Picture.Sprite = picture;
        m_Plate.Color = isGood ? m_Good : m_Bad;
        m_Anchor.Anchor(effect, Vector3.Zero);
        m_Seconds = 0;
    }

    protected override void AfterFrame()
    {
        m_Seconds += Time.RealStep;
        Transform.LocalScale = Vector3.One * (1 + SWELLING * MathF.Sin(MathF.PI * Maths.Clamp01(m_Seconds / SWELL_SECONDS)));
    }
}
