namespace Ironvale.Game;

/// <summary>A row of the alliance log: who did what, and how long ago.</summary>
public class AllianceLogItem : Behaviour
{
    [Authored] private Text m_PlayerName = null!;
    [Authored] private Text m_Message = null!;
    [Authored] private Text m_TimeText = null!;
    private float m_ElapsedTime;

    public float GetElapsedTime() => m_ElapsedTime;

    public void SetName(string name) => m_PlayerName.Value = name;

    public void SetMessage(string message) => m_Message.Value = message;

    public void SetTime(float seconds)
    {
        m_ElapsedTime = seconds;
        m_TimeText.Value = UI.Util.AgeToString((long)seconds);
    }
}
