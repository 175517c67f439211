namespace Ironvale.Game.UI;

/// <summary>Tells when to close what only informs the player: at the end of their next click, or after some seconds.</summary>
public sealed class Dismissal(float seconds)
{
    private float m_Timer;
    private bool m_IsPressed;

    public void Restart()
    {
        m_Timer = 0;
        m_IsPressed = false;
    }

    /// <summary>Call it once a frame.</summary>
    public bool IsDue()
    {
        m_Timer += Time.Step;
        m_IsPressed |= Pointer.Down;
        return (m_IsPressed && Pointer.Up) || m_Timer > seconds;
    }
}
