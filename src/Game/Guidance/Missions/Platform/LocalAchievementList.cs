using Ironvale.Game.UI;

namespace Ironvale.Game.Platform;

/// <summary>Stands in for a platform's overlay: a notice for each unlocked achievement, and a plain list of them.</summary>
public sealed class LocalAchievementList : Screen
{
    [Authored] private Text m_List = null!;

    public static void ShowNotice(string id)
    {
        if (Find(id) is not { } row)
            return;
        ToastScreen.QueueToast(new ToastData
        {
            title = LocUtil.Localize("Text_Missions_Unlocked"),
            desc = row.GetTextName(),
            iconSprite = SpriteLoader.GetAchievementImage(row.CompleteItemImageSprite),
        });
    }

    public static void Show(IReadOnlyList<string> ids)
    {
        LocalAchievementList list = World.Copy(Resources.Load<Template>("Missions/LocalAchievementList")!).Get<LocalAchievementList>()!;
        list.m_List.Value = ids.Count == 0
            ? LocUtil.Localize("Text_Missions_NoneUnlocked")
            : string.Join('\n', ids.Select(static id => Find(id)?.GetTextName() ?? id));
        list.Open(onClosed: () => World.Destroy(list.Object));
    }

    private static AchievementData? Find(string id) => AchievementDB.GetValues().Find(row => row.GooglePlayAchievementID == id);
}
