/*
 * Runs a series of plausibility tests on each living unit, soldier or building, that UnitAudit
 * hands to the outer Check. Each test passes its outcome, true or false, to the private overload,
 * which notes the fault only when Lasts confirms it for LONGEST. Since UnitAudit notes just one
 * fault per unit, the first to be confirmed hides those that come later.
 */
namespace Ironvale.Game.Developer;

/// <summary>Looks for units whose state has outlived its cause: a stun, another side or speed, a seat, a cloak.</summary>
public sealed class StateAudit : UnitAudit
{
    private const double LONGEST = 2;
    private const float TOLERANCE = .01f;

    protected override bool Includes(Unit unit) => true;

    protected override void Check(Unit unit)
    {
        HealthBehaviour health = unit.GetHealth();
        Check(unit, "has too much health", health.GetCurrentHealth() > health.GetMaxHealth() || health.GetCurrentArmor() > health.GetMaxArmor());
        // Written as a negated >= so that NaN counts as a fault too; a test with < 0 would let it
        // pass.
        Check(unit, "has negative health", !(health.GetCurrentHealth() >= 0 && health.GetCurrentArmor() >= 0));
        foreach (Passive2 passive in unit.GetProcessor().GetPassives())
            Check(unit, $"keeps {passive.Name}, which is over", passive.IsActive && passive.IsPassiveDone());
        foreach (Action2 action in unit.GetProcessor().GetActions())
            Check(unit, $"keeps {action.Name}, which is over", action.IsActive && action.IsActionDone());

        Check(unit, "stays on the other side", unit.GetTeam() != unit.GetAllegiance().GetInitialTeam() && !Runs<ChangeAllegiancePassive2>(unit));
        Check(unit, "keeps another speed", MathF.Abs(unit.GetSpeedScale().GetMoveSpeed() - 1) > TOLERANCE
            && !Runs<ScaleSpeedPassive2>(unit) && !Runs<MoveSpeedPassive2>(unit) && !Runs<BullRushPassive2>(unit));
        Check(unit, "stays attached", unit is not BuildingUnit && unit.Transform.Parent != null && !unit.IsInVehicle());
        // The pattern demands at least one renderer, because TrueForAll is true for an empty list.
        Check(unit, "is invisible, but a target", unit.GetTargetable().IsTargetable() && unit.GetAnimator() is { } body
            && body.Object.GetAllBelow<SkinnedRenderer>() is [_, ..] skins && skins.TrueForAll(static skin => skin.IsHidden));
    }

    private static bool Runs<T>(Unit unit) where T : Passive2 =>
        unit.GetProcessor().GetPassives().Any(static passive => passive is T && passive.IsActive);

    private void Check(Unit unit, string fault, bool isWrong)
    {
        if (Lasts(unit, fault, isWrong, LONGEST))
            Note(unit, fault);
    }
}
