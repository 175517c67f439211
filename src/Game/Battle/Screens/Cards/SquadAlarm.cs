namespace Ironvale.Game.UI;

/// <summary>Flashes a card when the last of its squad has fallen.</summary>
public sealed class SquadAlarm : Behaviour
{
    private const float PULSE_SECONDS = .4f, FLASH_SECONDS = 4 * PULSE_SECONDS;

    private float m_Time = FLASH_SECONDS;

    [Authored] private Group m_Flash = null!;

    public void Raise() => m_Time = 0;

    /// <summary>The card has a new squad.</summary>
    public void End() => m_Time = FLASH_SECONDS;

    protected override void EachFrame()
    {
        m_Time += Time.RealStep;
        m_Flash.Object.Active = m_Time < FLASH_SECONDS;
        if (m_Time < FLASH_SECONDS)
            m_Flash.Alpha = MathF.Abs(MathF.Sin(m_Time / PULSE_SECONDS * MathF.PI));
    }
}
