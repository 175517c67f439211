using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The alliance of another player, opened from their profile.</summary>
public sealed class AllianceInfoScreen : Screen
{
    [Authored] private AllianceTabPanel m_AllianceInfo = null!;
    private int m_AllianceID;

    public static AllianceInfoScreen? Get() => ScreenManager.Get().GetScreen<AllianceInfoScreen>(ScreenType.AllianceInfo);

    /// <summary>The page is there at once, and filled when the server answers.</summary>
    public void Init(int allianceID)
    {
        m_AllianceID = allianceID;
        m_AllianceInfo.Init(new AllianceInfoResponse());
        ServerInterface.GetPlayerAllianceInfo(allianceID, response => ResolveRequest(allianceID, response));
    }

    public void SetScreenToUpdate() => m_AllianceInfo.ForceUpdate();

    protected override void OnOpen() => SetScreenToUpdate();

    /// <summary>The page may show another alliance by now. One that has ended meanwhile has none.</summary>
    private bool ResolveRequest(int allianceID, AllianceInfoResponse response)
    {
        if (!this.Exists() || allianceID != m_AllianceID)
            return true;
        m_AllianceInfo.Init(response);
        if (!response.allianceFound)
            Close();
        return true;
    }
}
