/*
 * Turns one join request into a row with up to two answer buttons, and sends the chosen answer to
 * the server. Populate has to run before a click, since Reply takes the panel and both IDs from
 * it. Either answer removes the row without waiting for the server.
 */
namespace Ironvale.Game;

/// <summary>A player's request to join. Officers can accept it; only the leader can decline it.</summary>
public sealed class AllianceLogJoinRequest : AllianceLogItem
{
    [Authored] private SceneObject m_AcceptButton = null!;
    [Authored] private SceneObject m_DeclineButton = null!;
    private AllianceLogPanel m_LogPanel = null!;
    private string m_UserID = "";
    private long m_LogID;

    public void Populate(AllianceLogPanel panel, long logID, string userID, PlayerWallet.Rank viewer)
    {
        m_LogPanel = panel;
        m_LogID = logID;
        m_UserID = userID;
        m_AcceptButton.Active = viewer >= PlayerWallet.Rank.Officer;
        m_DeclineButton.Active = viewer == PlayerWallet.Rank.Leader;
    }

    public void OnAccept() => Reply(accept: true);

    public void OnDecline() => Reply(accept: false);

    private void Reply(bool accept)
    {
        if (m_UserID.Length == 0)
        {
            Log.Info("[AllianceLogJoinRequest] User ID not set!");
            return;
        }

        ServerInterface.ReplyToJoinRequest(m_LogID, m_UserID, accept);
        // Only an acceptance queues a refresh, which asks the server for the alliance and its log
        // again.
        if (accept)
            m_LogPanel.QueueRefresh();
        m_LogPanel.RemoveLog(this);
    }
}
