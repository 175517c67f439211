namespace Ironvale.Game;

/// <summary>The operations that a roster uses to initialize its cards.</summary>
public interface IRosterEntry
{
    void Init(int id, int count);

    void InitFromServer(CardUpdate update);
}
