using Ironvale.Game.UI;
using MenuType = Ironvale.Game.WorldMapContextScreen.MenuType;

namespace Ironvale.Game;

/// <summary>Selects an area of the kind that a shortcut names, or of its second choice, where the player's task can be done.</summary>
public sealed class GoToSelectBattleStep : SelectBattleStep
{
    private AchievableData? m_Task;

    private static IEnumerable<WorldArea> Areas => WorldMapManager.Get()?.GetAreas() ?? [];

    public override void SetTutorialKey(TutorialKey key, TutorialChunkBase chunk)
    {
        base.SetTutorialKey(key, chunk);
        if (chunk is not GoToChunkBase shortcut)
            return;
        m_MenuType = GoToChunkBase.Read<MenuType>(shortcut.m_Arg1);
        m_HasFallback = Enum.TryParse(shortcut.m_Arg2, out m_FallbackMenuType);
        m_OverrideBattleID = shortcut.m_Arg3;
        m_Task = (AchievableData?)MissionDB.Get(shortcut.m_TipID) ?? AchievementDB.Get(shortcut.m_TipID);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (IsDone() && m_MenuType == MenuType.PVP)
            ToastScreen.QueueToast(LocUtil.Localize("Text_Map_NoPlayer"));
    }

    protected override WorldArea? FindArea(MenuType type) => type switch
    {
        MenuType.Campaign when m_BattleID.Length == 0 => FindCamp(),
        MenuType.Unlockable => Areas.Where(static area => area.GetState() == WorldArea.State.Unlockable && area.Data.m_AreaUnlockDependency == 0)
            .MinBy(static area => area.Data.m_AreaUnlockCost),

        // The map selects the last camp of the areas that open together.
        MenuType.Locked => Areas.Where(static area => area.GetState() == WorldArea.State.NextUnlockable)
            .OrderBy(static area => area.IsCampaignRegion).LastOrDefault(),
        _ => base.FindArea(type),
    };

    /// <summary>A locked camp is the last choice; its panel says which one to win first.</summary>
    private WorldArea? FindCamp() =>
        (from area in Areas
         let camp = area.Node.Item as WorldMapCampNode
         where camp != null && CountsFor(m_Task, camp)
         orderby camp.IsLocked, camp.HasAllStars
         select area).FirstOrDefault();

    /// <summary>Camps open one after another, so the way to any of them leads through the first that has not been won.</summary>
    private static bool CountsFor(AchievableData? task, WorldMapCampNode camp) => task?.Type switch
    {
        AchievableType.CampaignWin => camp.Stars == 0,
        AchievableType.UnitTerrainDeploy => BraskUtil.CanPathToElement((MovementElement)task.Int1, camp.GetData().m_MapElement),
        _ => true,
    };
}
