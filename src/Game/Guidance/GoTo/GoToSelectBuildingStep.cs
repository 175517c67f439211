/*
 * Chooses between two ways to lead the player to a building: the inherited step if one is owned,
 * else the store. The names come from the shortcut's first two arguments, the second serving as
 * the override.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Points at the building that a shortcut names. If the player has none yet, opens the store's page that sells it.</summary>
public sealed class GoToSelectBuildingStep : SelectBuildingStep
{
    public override void SetTutorialKey(TutorialKey key, TutorialChunkBase chunk)
    {
        base.SetTutorialKey(key, chunk);
        if (chunk is GoToChunkBase shortcut)
        {
            m_BuildingName = shortcut.m_Arg1;
            m_OverrideBuildingName = shortcut.m_Arg2;
        }
    }

    protected override void OnStart()
    {
        string name = ForPlayedFaction(m_BuildingName, m_OverrideFaction, m_OverrideBuildingName);
        // An owned building counts if its name contains the wanted one, while the table lookup
        // below needs an exact match.
        if (PlayerData.GetPlayerBaseData().GetBuildings().Exists(building => Str.Contains(building.GetData().m_Name, name)))
        {
            base.OnStart();
            return;
        }

        // The inherited start is skipped here, so the step has to end itself.
        SetDone();
        bool isDefence = BuildingDB.GetValues().Find(row => row.m_Name == name)?.m_Class == BuildingClass.Defense;
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)
            ?.Initialize("Tutorial_Step", isDefence ? StorePage.Defence : StorePage.Support, CurrencyType.None);
    }
}
