namespace Ironvale.Engine;

/// <summary>An analytics service that gathers its own data once started; the game sends it no events.</summary>
public interface IGameAnalytics
{
    void Start();
}
