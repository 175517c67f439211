namespace Ironvale.Game;

/// <summary>Recorded battles.</summary>
public interface IReplays
{
    /// <summary>Keeps and sends the battle that was just recorded.</summary>

    void TrySaveReplay(int replayID);

    void OnTrySaveReplay(ServerInterface.SaveReplayResponse reply);

    void OnGetReplayURL(ServerInterface.GetReplayURLResponse reply);
}
