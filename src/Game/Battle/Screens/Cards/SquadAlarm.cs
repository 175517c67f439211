namespace Ironvale.Game.UI;

/// <summary>
/// Marks the card of the squad that calls for help by a red edge and the sign that is also on the squad's bar, and flashes a card when the last of its
/// squad has fallen.
/// </summary>
public sealed class SquadAlarm : Behaviour
{
    private const float PULSE_SECONDS = .4f, FLASH_SECONDS = 4 * PULSE_SECONDS;

    /// <summary>How long a card and the label throb for a warning, and once.</summary>
    internal const float WARNING_SECONDS = 4, THROB_SECONDS = .9f;

    private const float FAINTEST_EDGE = .6f, FAINTEST_LOSS = .3f;

    private float m_Time = FLASH_SECONDS;
    private float m_Warning;

    [Authored] private Group m_Flash = null!;

    /// <summary>Says that the squad has been beaten.</summary>
    [Authored] private SceneObject m_Sign = null!;

    [Authored] private DangerSign m_Danger = null!;

    public SquadDanger Danger { get; set; }

    public void Raise()
    {
        m_Time = m_Warning = 0;
        Danger = SquadDanger.None;
    }

    /// <summary>Throbs for some seconds although the squad isn't near its end yet.</summary>
    public void Warn() => m_Warning = WARNING_SECONDS;

    /// <summary>The card has a new squad.</summary>
    public void End() => m_Time = FLASH_SECONDS;

    protected override void EachFrame()
    {
        m_Time += Time.RealStep;
        m_Warning -= Time.RealStep;
        bool isLost = m_Time < FLASH_SECONDS;
        m_Flash.Object.Active = isLost || Danger == SquadDanger.Calling || m_Warning > 0;
        m_Flash.Alpha = isLost ? Maths.Lerp(FAINTEST_LOSS, 1, MathF.Abs(MathF.Sin(m_Time / PULSE_SECONDS * MathF.PI)))
            : Maths.Lerp(FAINTEST_EDGE, 1, EndangeredSquad.Glow);
        m_Sign.Active = isLost;
        m_Danger.Show(Danger);
    }
}
