using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The reward that a track pays next, and how many points are still missing for it.</summary>
public sealed class EventNextReward : Behaviour
{
    [Authored] private EventRewardWidget m_Reward = null!;
    [Authored] private Text? m_NameText;
    [Authored] private Text m_MissingText = null!;

    /// <summary>Shows the last reward, once all are collected.</summary>
    public void Show(ProgressionComponent track)
    {
        if ((track.GetNextReward() ?? track.GetRewards().LastOrDefault()) is not { } reward)
            return;
        m_Reward.Setup(reward, null);
        LocUtil.AssignText(m_NameText, reward.GetLocalizedDisplayTitle());
        LocUtil.AssignText(m_MissingText, Describe(reward, track));
    }

    private static string Describe(ProgressionReward reward, ProgressionComponent track)
    {
        long missing = reward.PointsRequired - track.GetProgressValue();
        return missing > 0 ? LocUtil.Localize("Text_Event_ToGo", Core.Util.FormatNumber(missing))
            : LocUtil.Localize(track.GetNextReward() == reward ? "Text_UI_Ready" : "Text_UI_Done");
    }
}
