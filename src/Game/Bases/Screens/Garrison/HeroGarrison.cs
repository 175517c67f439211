/*
 * Keeps the posted card's name in Posts.Hero and accepts a card by its hero class alone, whatever
 * its movement type.
 */
namespace Ironvale.Game;

/// <summary>The garrison: one hero.</summary>
public sealed class HeroGarrison : UnitGarrison
{
    public override string InstructionKey => "Text_HEROPOST_SELECTYOURHERO";

    protected override string BuildingWord => "HeroOutpost";

    public override string GetGarrisonedUnit() => Posts.Hero;

    public override void SetSelectedUnit(string name) => Posts.Hero = name;

    protected override bool Accepts(SoldierData row) => row.m_Class == SoldierClass.Hero;
}
