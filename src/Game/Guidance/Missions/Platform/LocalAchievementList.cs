/*
 * Shows local unlocks through two static methods, which the platform's AchievementManager hands to
 * LocalAchievements. ShowNotice turns a platform ID into a toast, while Show builds a fresh screen
 * from a template and fills it with the claimed steps.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Platform;

/// <summary>Stands in for a platform's overlay: a notice for each unlocked achievement, and a list of them.</summary>
public sealed class LocalAchievementList : Screen
{
    [Authored] private ScrollView m_List = null!;
    [Authored] private LocalAchievementLine m_Line = null!;

    /// <summary>Shown while the list is empty.</summary>
    [Authored] private SceneObject m_Hint = null!;

    public static void ShowNotice(string id)
    {
        // The ID is the platform's, not the row's own. If no row carries it, no notice appears.
        if (AchievementDB.GetValues().Find(row => row.GooglePlayAchievementID == id) is not { } row)
            return;
        ToastScreen.QueueToast(new ToastData
        {
            title = LocUtil.Localize("Text_Missions_Unlocked"),
            desc = row.GetTextName(),
            iconSprite = SpriteLoader.GetAchievementImage(row.CompleteItemImageSprite),
        });
    }

    public static void Show()
    {
        LocalAchievementList list = World.Copy(Resources.Load<Template>("Missions/LocalAchievementList")!).Get<LocalAchievementList>()!;
        // The full name is needed because the plain one means the platform's manager in this
        // namespace.
        List<AchievementProgress> unlocked =
            Ironvale.Game.AchievementManager.Get()!.GetAllProgresses(showComplete: true).FindAll(static step => step.IsClaimed);
        list.m_Hint.Active = unlocked.Count == 0;
        foreach (AchievementProgress step in unlocked)
            list.m_List.AddRow(list.m_Line).Show(step.GetData());
        // Show copies a new screen at each call, so the copy has to go when it closes or closed
        // lists would pile up.
        list.Open(onClosed: () => World.Destroy(list.Object));
    }
}
