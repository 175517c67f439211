namespace Ironvale.Game;

/// <summary>The store on screen.</summary>
public interface IStoreScreen
{
    void SetAllianceTimer(long elapsedTime);

    void InitializeAllianceStoreItems(ServerInterface.AllianceStoreItem[] items);

    void OpenAlliancePage(string source);
}
