namespace Ironvale.Game.UI;

/// <summary>
/// Marks the card of the squad that calls for help by a sign and a red edge that throbs, those of others in danger by the edge alone, and flashes a
/// card when the last of its squad has fallen.
/// </summary>
public sealed class SquadAlarm : Behaviour
{
    private const float PULSE_SECONDS = .4f, FLASH_SECONDS = 4 * PULSE_SECONDS;
    private const float LOWEST_DANGER = .45f;

    /// <summary>How long a card and the label throb for a warning, and once.</summary>
    internal const float WARNING_SECONDS = 4, THROB_SECONDS = .9f;

    private const float FAINTEST_EDGE = .3f, FAINTEST_LOSS = .3f;

    /// <summary>The brightest edge of a squad in danger that isn't the one that calls.</summary>
    private const float QUIET_EDGE = .7f;

    private float m_Time = FLASH_SECONDS;
    private float m_Warning;

    [Authored] private Group m_Flash = null!;

    /// <summary>Says that the squad has been beaten.</summary>
    [Authored] private SceneObject m_Sign = null!;

    /// <summary>The sign that is also on the bar of the squad that calls. While the card is pointed at, its name takes the place.</summary>
    [Authored] private RectTransform m_Danger = null!;

    [Authored] private CardFace m_Face = null!;

    /// <summary>The filled part of the health bar.</summary>
    [Authored] private Group m_Health = null!;

    /// <summary>The same sign as above the squad is on its card.</summary>
    public bool IsCalling { get; set; }

    /// <summary>Its edge throbs as long as the squad is being beaten and little is left of it.</summary>
    public bool IsEndangered { get; set; }

    public void Raise()
    {
        m_Time = m_Warning = 0;
        IsCalling = IsEndangered = false;
    }

    /// <summary>Throbs for some seconds although the squad isn't near its end yet.</summary>
    public void Warn() => m_Warning = WARNING_SECONDS;

    /// <summary>The card has a new squad.</summary>
    public void End() => m_Time = FLASH_SECONDS;

    protected override void EachFrame()
    {
        m_Time += Time.RealStep;
        float pulse = MathF.Abs(MathF.Sin(m_Time / PULSE_SECONDS * MathF.PI));
        m_Warning -= Time.RealStep;
        bool isLost = m_Time < FLASH_SECONDS;
        m_Flash.Object.Active = isLost || IsCalling || IsEndangered || m_Warning > 0;
        m_Flash.Alpha = isLost ? Maths.Lerp(FAINTEST_LOSS, 1, pulse)
            : Maths.Lerp(FAINTEST_EDGE, IsCalling || m_Warning > 0 ? 1 : QUIET_EDGE, MathF.Abs(MathF.Sin(m_Time / THROB_SECONDS * MathF.PI)));
        m_Sign.Active = isLost;
        m_Danger.Object.Active = IsCalling && !m_Face.IsGrown;
        m_Danger.LocalScale = EndangeredSquad.SignScale;
        m_Health.Alpha = IsCalling ? Maths.Lerp(LOWEST_DANGER, 1, pulse) : 1;
    }
}
