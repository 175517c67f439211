/*
 * Keeps the posted card's name in Posts.AirUnit and accepts a card only if it is a vehicle and
 * also moves by air.
 */
namespace Ironvale.Game;

/// <summary>The helipad: one flyer.</summary>
public sealed class HelipadGarrison : UnitGarrison
{
    public override string InstructionKey => "Text_Helipad_SelectUnit";

    protected override string BuildingWord => "Helipad";

    public override string GetGarrisonedUnit() => Posts.AirUnit;

    public override void SetSelectedUnit(string name) => Posts.AirUnit = name;

    protected override bool Accepts(SoldierData row) => row is { m_MoveType: MoveType.Air, m_Class: SoldierClass.Vehicle };
}
