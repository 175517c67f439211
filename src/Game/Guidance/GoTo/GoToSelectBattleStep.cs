using MenuType = Ironvale.Game.WorldMapContextScreen.MenuType;

namespace Ironvale.Game;

/// <summary>Selects a battle of the kind that a shortcut names, or of its second choice.</summary>
public sealed class GoToSelectBattleStep : SelectBattleStep
{
    public override void SetTutorialKey(TutorialKey key, TutorialChunkBase chunk)
    {
        base.SetTutorialKey(key, chunk);
        if (chunk is not GoToChunkBase shortcut)
            return;
        m_MenuType = GoToChunkBase.Read<MenuType>(shortcut.m_Arg1);
        m_HasFallback = Enum.TryParse(shortcut.m_Arg2, out m_FallbackMenuType);
        m_OverrideBattleID = shortcut.m_Arg3;
    }

    protected override WorldArea? FindArea(MenuType type) =>
        (type == MenuType.Campaign && m_BattleID.Length == 0 ? FindUnfinishedCamp() : null) ?? base.FindArea(type);

    /// <summary>The first camp on the map may be long beaten; the player is sent to the first that still has stars to win.</summary>
    private static WorldArea? FindUnfinishedCamp() =>
        WorldMapManager.Get()?.GetAreas().FirstOrDefault(static area => area.Node.Item is WorldMapCampNode { IsLocked: false, HasAllStars: false });
}
