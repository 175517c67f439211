using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The reward that a track pays next, and how many points are still missing for it.</summary>
public sealed class EventNextReward : Behaviour
{
    [Authored] private EventRewardWidget m_Reward = null!;
    [Authored] private Text? m_NameText;
    [Authored] private Text m_MissingText = null!;

    /// <summary>Shown in place of the number of points.</summary>
    [Authored] private SceneObject m_ReadyMark = null!;

    /// <summary>Says that it is the next one; hidden once all are collected.</summary>
    [Authored] private SceneObject? m_Caption;

    /// <summary>Shows the last reward, once all are collected.</summary>
    public void Show(ProgressionComponent track)
    {
        if ((track.GetNextReward() ?? track.GetRewards().LastOrDefault()) is not { } reward)
            return;
        m_Reward.Setup(reward, null);
        LocUtil.AssignText(m_NameText, reward.GetLocalizedDisplayTitle());
        long missing = reward.PointsRequired - track.GetProgressValue();
        bool isCollected = track.GetNextReward() == null;
        m_Caption?.Active = !isCollected;
        m_ReadyMark.Active = missing <= 0 && !isCollected;
        m_MissingText.Object.Active = !m_ReadyMark.Active;
        LocUtil.LocalizeAndAssignText(m_MissingText, isCollected ? "Text_UI_Done" : "Text_Event_ToGo", Core.Util.FormatNumber(missing));
    }
}
