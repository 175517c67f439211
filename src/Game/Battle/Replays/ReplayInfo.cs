namespace Ironvale.Game;

/// <summary>How far the download of one replay has come.</summary>
public sealed class ReplayInfo
{
    public int m_ReplayID = -1;
    public string m_AttackerUserID = "";

    /// <summary>The file is on disk.</summary>
    public bool m_Done;

    /// <summary>The download has started and has not failed.</summary>
    public bool m_Request;

    public bool IsDone() => m_Done;
}
