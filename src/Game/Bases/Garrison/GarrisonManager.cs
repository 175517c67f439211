/*
 * While enabled, listens for finished buildings and posts the faction's hero to a level 1 garrison
 * that has none, going through Posts, which stores the name and saves it.
 */
namespace Ironvale.Game;

/// <summary>Assigns the faction's first hero to a newly built garrison.</summary>
public sealed class GarrisonManager : LoadingClientBehaviour
{
    private const string BRASK_HERO = "Hero_Grannik", SKARN_HERO = "Hero_Vessaline";

    /// <summary>The card of the garrisoned hero.</summary>
    public static RosterUnit? GetGarrisonedUnit() =>
        PlayerWallet.Get()!.GetAllRosterUnits().FirstOrDefault(static card => card.GetData().m_Name == Posts.Hero);

    public void OnBuildingConstructionComplete(PlayerBuilding building)
    {
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        // A hero already posted is kept. Without the None check, the Posts.Hero setter would write
        // a player without a faction into the Skarn slot, since it only tests for Brask.
        if (!building.IsGarrison() || building.GetData().m_Level > 1 || Posts.Hero.Length > 0 || faction == Faction.None)
            return;
        Posts.Hero = faction == Faction.Brask ? BRASK_HERO : SKARN_HERO;
        Posts.Save(building);
    }

    protected override void WhenEnabled() => PlayerBaseConstructionManager.OnBuildingConstructionComplete += OnBuildingConstructionComplete;

    protected override void WhenDisabled() => PlayerBaseConstructionManager.OnBuildingConstructionComplete -= OnBuildingConstructionComplete;
}
