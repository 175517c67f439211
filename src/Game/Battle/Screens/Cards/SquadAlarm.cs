namespace Ironvale.Game.UI;

/// <summary>Makes a card's health bar throb while the squad is near its end, and flashes the card when the last of it has fallen.</summary>
public sealed class SquadAlarm : Behaviour
{
    private const float PULSE_SECONDS = .4f, FLASH_SECONDS = 4 * PULSE_SECONDS;
    private const float LOWEST_DANGER = .45f;

    private float m_Time = FLASH_SECONDS;

    [Authored] private Group m_Flash = null!;

    /// <summary>The filled part of the health bar.</summary>
    [Authored] private Group m_Health = null!;

    /// <summary>Little of the squad's health is left.</summary>
    public bool IsInDanger { get; set; }

    public void Raise() => m_Time = 0;

    /// <summary>The card has a new squad.</summary>
    public void End() => m_Time = FLASH_SECONDS;

    protected override void EachFrame()
    {
        m_Time += Time.RealStep;
        float pulse = MathF.Abs(MathF.Sin(m_Time / PULSE_SECONDS * MathF.PI));
        m_Flash.Object.Active = m_Time < FLASH_SECONDS;
        m_Flash.Alpha = pulse;
        m_Health.Alpha = IsInDanger ? Maths.Lerp(LOWEST_DANGER, 1, pulse) : 1;
    }
}
