namespace Ironvale.Game;

/// <summary>Everything that shows alliances.</summary>
public interface IAllianceScreens
{
    void OnGetAllianceLogs(ServerInterface.AllianceLogResponse reply);

    void OnZeroDonationLogs();

    void UpdateDonationRequest(ServerInterface.DonationStatus donation);

    void AddAllianceForJoin(ServerInterface.AllianceSearchInfo found, bool isPublic);

    void Refresh();

    void HideCreatePanel();

    void ShowMainTab();

    void RefreshLogs();

    /// <summary>Place of the alliance's language among all languages.</summary>
    int GetSelectedLanguage();

    void OnLanguageSelected(int index);

    /// <summary>Empties the lists of a former alliance.</summary>
    void Clear();
}
