namespace Ironvale.Game.UI;

/// <summary>
/// Makes a card's health bar and its red edge throb when the squad comes near its end, and flashes the card when the last of it has fallen.
/// </summary>
public sealed class SquadAlarm : Behaviour
{
    private const float PULSE_SECONDS = .4f, FLASH_SECONDS = 4 * PULSE_SECONDS;
    private const float LOWEST_DANGER = .45f;

    /// <summary>How long a card and the label throb for a warning, and once.</summary>
    internal const float WARNING_SECONDS = 4, THROB_SECONDS = .9f;

    /// <summary>Opacity of the edge when the news of the danger is old.</summary>
    private const float STEADY_EDGE = .8f;

    private const float FAINTEST_EDGE = .3f, FAINTEST_LOSS = .6f;

    private float m_Time = FLASH_SECONDS;
    private float m_Warning;
    private bool m_IsInDanger;

    [Authored] private Group m_Flash = null!;

    /// <summary>Says that the squad has been beaten.</summary>
    [Authored] private SceneObject m_Sign = null!;

    /// <summary>The sign that is also above the squad in danger. While the card is pointed at, its name takes the place.</summary>
    [Authored] private RectTransform m_Danger = null!;

    [Authored] private CardFace m_Face = null!;

    /// <summary>The filled part of the health bar.</summary>
    [Authored] private Group m_Health = null!;

    /// <summary>The squad is nearer to its end than all others. Only the news of it throbs, but its card stays marked.</summary>
    public bool IsInDanger
    {
        get => m_IsInDanger;
        set
        {
            if (value && !m_IsInDanger)
                Warn();
            m_IsInDanger = value;
        }
    }

    public void Raise()
    {
        m_Time = m_Warning = 0;
        m_IsInDanger = false;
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
        m_Flash.Object.Active = isLost || m_Warning > 0 || m_IsInDanger;
        m_Flash.Alpha = isLost ? Maths.Lerp(FAINTEST_LOSS, 1, pulse)
            : m_Warning > 0 ? Maths.Lerp(FAINTEST_EDGE, 1, MathF.Abs(MathF.Sin(m_Time / THROB_SECONDS * MathF.PI)))
            : STEADY_EDGE;
        m_Sign.Active = isLost;
        m_Danger.Object.Active = m_IsInDanger && !m_Face.IsGrown;
        m_Danger.LocalScale = EndangeredSquad.SignScale;
        m_Health.Alpha = m_IsInDanger && m_Warning > 0 ? Maths.Lerp(LOWEST_DANGER, 1, pulse) : 1;
    }
}
