namespace Ironvale.Game;

/// <summary>A new garrison is not empty: the side's first hero moves in.</summary>
public sealed class GarrisonManager : LoadingClientBehaviour
{
    private const string BRASK_HERO = "Hero_Grannik", SKARN_HERO = "Hero_Vessaline";

    /// <summary>The card of the posted hero.</summary>
    public static RosterUnit? GetGarrisonedUnit() =>
        PlayerWallet.Get()!.GetUnitRoster().Values.FirstOrDefault(static card => card.GetData().m_Name == Posts.Hero);

    public void OnBuildingConstructionComplete(PlayerBuilding building)
    {
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        if (!building.IsGarrison() || Posts.Hero.Length > 0 || faction == Faction.None)
            return;
        Posts.Hero = faction == Faction.Brask ? BRASK_HERO : SKARN_HERO;
        PlayerBaseMoveManager.DoBuildingMove(building);
    }

    protected override void WhenEnabled() => PlayerBaseConstructionManager.OnBuildingConstructionComplete += OnBuildingConstructionComplete;

    protected override void WhenDisabled() => PlayerBaseConstructionManager.OnBuildingConstructionComplete -= OnBuildingConstructionComplete;
}
