/*
 * Puts the garrisoned hero's card into m_UnitID before the base initialises; without a valid card
 * UseGarrison disallows the action.
 */
namespace Ironvale.Game;

/// <summary>Releases the defender's garrisoned hero.</summary>
public sealed class SpawnHeroAction2 : SpawnSingleAction2
{
    public override int[] GetDependencies() => GarrisonDependencies(BattleInitData.Get().GetGarrisonHero());

    protected override void OnInitialize()
    {
        UseGarrison(BattleInitData.Get().GetGarrisonHero(), "SpawnHeroAction2.OnInitialize() Invalid garrisoned hero");
        base.OnInitialize();
    }
}
