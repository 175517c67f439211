using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Invites a player without an alliance to look for one or to found one, and shows what members have of it.</summary>
public sealed class AllianceConfirmationPanel : Behaviour
{
    private const string REWARD = "Ach_JoinAlliance01";

    [Authored] private AllianceUIManager m_Manager = null!;
    [Authored] private Text m_JoinAllianceReward = null!;

    /// <summary>Only the first alliance brings the reward.</summary>
    public static bool IsRewardEarned => AchievementManager.Get()?.GetAchievableProgress(REWARD)?.Progress > 0;

    public void OnYesClicked()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        m_Manager.ShowJoinPanel();
        m_Manager.HideSplashPanel();
    }

    public void OnFoundClicked()
    {
        OnYesClicked();
        m_Manager.OnCreateButtonClicked();
    }

    protected override void WhenEnabled() =>
        m_JoinAllianceReward.Value = UI.Util.ResourceQuantity(AchievementDB.Get(REWARD)?.GetRewardQuantity() ?? 100);
}
