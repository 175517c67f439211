namespace Ironvale.Game;

/// <summary>How a roster fills its cards.</summary>
public interface IRosterEntry
{
    void Init(int id, int count);

    void InitFromServer(PlayerData.CardUpdate update);
}
