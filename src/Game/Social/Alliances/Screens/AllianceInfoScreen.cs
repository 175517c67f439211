using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The alliance of another player, opened from their profile.</summary>
public sealed class AllianceInfoScreen : Screen
{
    [Authored] private AllianceTabPanel m_AllianceInfo = null!;

    public static AllianceInfoScreen? Get() => ScreenManager.Get().GetScreen<AllianceInfoScreen>(ScreenType.AllianceInfo);

    public void Init(AllianceInfoResponse response) => m_AllianceInfo.Init(response);

    public void SetScreenToUpdate() => m_AllianceInfo.ForceUpdate();

    protected override void OnOpen() => SetScreenToUpdate();
}
