/*
 * Offers one replay at a time. Offer() takes a replay that the store already knows or else asks
 * for it, EachFrame() shows the button as soon as the replay is done, and Withdraw() forgets it.
 */
namespace Ironvale.Game;

/// <summary>Downloads the replay of a battle and shows its button once it has arrived. Lives on an object that stays active.</summary>
public sealed class ReplayButton : Behaviour
{
    /// <summary>
    /// Equals the initial BattleData.ReplayID, which stays when the battle's info can't be read.
    /// </summary>
    private const int NO_REPLAY = -1;

    [Authored] private SceneObject m_Button = null!;

    private ReplayInfo? m_Replay;

    public void Offer(int replayID, string attackerID)
    {
        // Comes first, so that the previous battle's replay can't be watched if this one is
        // invalid or still loading.
        Withdraw();
        if (replayID == NO_REPLAY || attackerID.Length == 0)
        {
            Log.Info("UpdateReplayButton is failed because data is invalid.");
            return;
        }

        ReplayDownloader store = ReplayDownloader.Instance!;
        m_Replay = store.GetReplayInfo(replayID, attackerID) ?? store.TryGetReplayURL(replayID, attackerID);
        if (m_Replay == null)
            Log.Error("UpdateReplayButton is failed because replayInfo is null.");
        // A replay that is already done shows its button at once instead of a frame later.
        EachFrame();
    }

    public void Withdraw()
    {
        m_Replay = null;
        m_Button.Active = false;
    }

    public void OnReplayButtonClicked()
    {
        if (m_Replay == null)
            Log.Error("OnReplayButtonClicked is failed because replayInfo is null.");
        else if (!Modes.IsChanging)
            ReplayManager.Watch(ReplayDownloader.GetReplayDataFromFile(m_Replay.m_ReplayID, m_Replay.m_AttackerUserID));
    }

    protected override void EachFrame() => m_Button.Active = m_Replay is { m_Done: true };
}
