/*
 * Words the question by whether the player is the last member, and has the alliance manager carry
 * out a confirmed departure.
 */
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

    protected override void OnOpen()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        // If the members are not loaded, the comparison is false and the ordinary question
        // appears.
        bool isLast = wallet.GetAllianceMembers()?.Length == 1;
        LocUtil.LocalizeAndAssignText(m_BodyText, isLast ? "Leave_Alliance_Last" : "Leave_Alliance_Confirmation", wallet.GetAllianceInfo()?.name);
    }
}
