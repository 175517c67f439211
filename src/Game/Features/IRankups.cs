namespace Ironvale.Game;

/// <summary>Raising the rank of cards.</summary>
public interface IRankups
{
    void OnTryRankupResponse(ServerInterface.RankupResponse reply);

    void OnTryAllRankupResponse(ServerInterface.RankupAllResponse reply);

    void OnRequestError();
}
