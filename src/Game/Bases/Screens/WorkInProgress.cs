/*
 * Fills a bar, a time text and an optional label from a building's construction state, with Show
 * for a job that is running and ShowDone for one that has ended.
 */
namespace Ironvale.Game;

/// <summary>Shows the progress of the builder's current job on a screen.</summary>
public sealed class WorkInProgress : Behaviour
{
    [Authored] public ProgressBar? Bar { get; private set; }
    [Authored] public Text? TimeText { get; private set; }

    /// <summary>"Building" or "Upgrading"; optional.</summary>
    [Authored] public Text? Label { get; private set; }

    public void Show(PlayerBuilding building)
    {
        // GetConstructionPercent counts down, so it is inverted: a value of 0.25 fills three
        // quarters of the bar.
        Bar!.Value = 1 - building.GetConstructionPercent();
        LocUtil.AssignText(TimeText, UI.Util.SecondsToString(building.GetConstructionTime()));
        LocUtil.LocalizeAndAssignText(Label, building.GetData().m_Level > 1 ? "Text_BUILD_UpgradeTimeLeft" : "Text_BUILD_TimeLeft");
    }

    public void ShowDone(PlayerBuilding building)
    {
        Bar!.Value = 1;
        LocUtil.LocalizeAndAssignText(TimeText, "Text_NOTIFY_Complete");
        // Only the text for a new building, at level 1, takes the building's name.
        LocUtil.AssignText(Label, building.GetData().m_Level > 1
            ? LocUtil.Localize("Text_NOTIFY_UpgradeComplete")
            : LocUtil.Localize("Text_NOTIFY_BuildComplete", building.GetData().GetTextName()));
    }
}
