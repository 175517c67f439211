using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Asks before the player leaves their alliance.</summary>
public sealed class AllianceLeaveScreen : Screen
{
    [Authored] private Text m_BodyText = null!;

    public void OnConfirmClicked()
    {
        Close();
        AllianceUIManager.Get()?.LeaveAlliance();
    }

    public void OnCancelClicked() => Close();

    protected override void OnOpen() =>
        LocUtil.LocalizeAndAssignText(m_BodyText, "Leave_Alliance_Confirmation", PlayerWallet.Get()!.GetAllianceInfo()?.name);
}
