using Ironvale.Game.UI;

namespace Ironvale.Game.Platform;

/// <summary>Stands in for a platform's overlay: a notice for each unlocked achievement, and a plain list of them.</summary>
public sealed class LocalAchievementList : Screen
{
    [Authored] private Text m_List = null!;

    public static void ShowNotice(string id)
    {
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
        string[] names =
        [
            .. Ironvale.Game.AchievementManager.Get()!.GetAllProgresses(showComplete: true)
                .Where(static step => step.IsClaimed).Select(static step => step.GetData().GetTextName()),
        ];
        LocalAchievementList list = World.Copy(Resources.Load<Template>("Missions/LocalAchievementList")!).Get<LocalAchievementList>()!;
        list.m_List.Value = names.Length == 0 ? LocUtil.Localize("Text_Missions_NoneUnlocked") : string.Join('\n', names);
        list.Open(onClosed: () => World.Destroy(list.Object));
    }
}
