namespace Ironvale.Game;

/// <summary>Who fights whom, and where.</summary>
public interface IBattleSetup
{
    bool IsPvp { get; }

    string GetPvpOpponentID();

    void SetPvpMatchID(int id);
}
