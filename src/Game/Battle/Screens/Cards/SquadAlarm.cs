namespace Ironvale.Game.UI;

/// <summary>
/// Marks the card of a squad in danger by a sign and an edge, which glows red for the most urgent one and is amber for all others, and flashes a
/// card when the last of its squad has fallen. A broken heart on its bar means that little is left of a squad.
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
    [Authored] private Image m_Edge = null!;
    [Authored] private Color m_Urgent = Color.White, m_Waiting = Color.White;

    /// <summary>Says that the squad has been beaten.</summary>
    [Authored] private SceneObject m_Sign = null!;

    /// <summary>The sign that is also on the squad's bar. While the card is pointed at, its name takes the place.</summary>
    [Authored] private DangerSign m_Danger = null!;

    [Authored] private CardFace m_Face = null!;

    /// <summary>On the bar of a squad of which little is left, as on the field.</summary>
    [Authored] private SceneObject m_Heart = null!;

    /// <summary>The same sign as above the squad is on its card.</summary>
    public SquadDanger Danger { get; set; }

    /// <summary>Whether no other squad is more urgent.</summary>
    public bool IsLeading { get; set; }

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
        bool isLost = m_Time < FLASH_SECONDS, isUrgent = IsLeading || m_Warning > 0, isCalling = Danger == SquadDanger.Calling;
        m_Flash.Object.Active = isLost || isCalling || m_Warning > 0;
        m_Flash.Alpha = isLost ? Maths.Lerp(FAINTEST_LOSS, 1, MathF.Abs(MathF.Sin(m_Time / PULSE_SECONDS * MathF.PI)))
            : isUrgent ? Maths.Lerp(FAINTEST_EDGE, 1, EndangeredSquad.Glow) : FAINTEST_EDGE;
        m_Edge.Color = isLost || isUrgent ? m_Urgent : m_Waiting;
        m_Sign.Active = isLost;
        m_Heart.Active = Danger == SquadDanger.Lasting;
        m_Danger.Object.Active = isCalling && !m_Face.IsGrown;
        m_Danger.Show(Danger, IsLeading);
        m_Danger.Transform.LocalScale = Vector3.One * (IsLeading ? 1 : DangerSign.CALM_SIZE);
    }
}
