/*
 * Decides whether the equipped squad may fight here, and supplies the text that tells the player
 * why not. GetCantBattleReason looks for an injured hero, then passes the equipped units one by
 * one to GetCantBattleReasonForUnit, and returns the first obstacle it meets. The unit test
 * compares a unit's deploy element with m_MovementElement, which PostLoadStart fills, so it gives
 * no meaningful answer before that.
 */
namespace Ironvale.Game;

/// <summary>Whether the equipped squad may fight on this map.</summary>
public sealed partial class PreBattleManager
{
    /// <summary>
    /// GetLocalizedCantBattleString indexes this table directly, so a reason without an entry here
    /// throws KeyNotFoundException.
    /// </summary>
    private static readonly Dictionary<CantBattleReason, string> s_CantBattleToolTips = new()
    {
        [CantBattleReason.None] = "",
        [CantBattleReason.TooFewUnits] = "Text_PREBATTLE_MaxUnits",
        [CantBattleReason.MissingMainUnit] = "Text_PREBATTLE_MinUnits",
        [CantBattleReason.LandLocked] = "Text_PREBATTLE_NoWaterUnits",
        [CantBattleReason.SeaLegs] = "Text_PREBATTLE_NoLandUnits",
        [CantBattleReason.NeedResupply] = "Text_PREBATTLE_NeedResupply",
        [CantBattleReason.LeadersCantSwim] = "Text_PREBATTLE_NoLeaderUnits",
    };

    private MovementElement m_MovementElement;

    public static string GetLocalizedCantBattleString(CantBattleReason reason) =>
        reason == CantBattleReason.None ? "" : LocUtil.Localize(s_CantBattleToolTips[reason]);

    /// <summary>The terrain is not tested for the hero's slot or for lent members.</summary>
    public CantBattleReason GetCantBattleReason()
    {
        RosterUnit? hero = GetEquippedHero();
        if (hero?.IsInjured() == true)
            return CantBattleReason.NeedResupply;

        // Lent members count towards the minimum without being tested. With one lent unit and an
        // own hero, the loop starts from 2.
        int count = LentSquad.Count + (hero == null ? 0 : 1);
        // OfType drops the null entries of empty slots, so they neither count nor reach the unit
        // test.
        foreach (RosterUnit unit in GetEquippedUnits().OfType<RosterUnit>())
        {
            count++;
            if (GetCantBattleReasonForUnit(unit) is var reason and not CantBattleReason.None)
                return reason;
        }
        // The head count is judged last, so a small squad with an injured unit reports
        // NeedResupply and not TooFewUnits.
        return count < MIN_EQUIPPED_UNITS ? CantBattleReason.TooFewUnits : CantBattleReason.None;
    }

    /// <summary>The terrain comes first: a soaked unit that can't fight here needn't be dried.</summary>
    public CantBattleReason GetCantBattleReasonForUnit(RosterUnit unit) => unit.GetData().m_DeployElement switch
    {
        MovementElement.Land when !BraskUtil.CanPathToElement(MovementElement.Land, m_MovementElement) => CantBattleReason.SeaLegs,
        MovementElement.Sea when !BraskUtil.CanPathToElement(MovementElement.Sea, m_MovementElement) => CantBattleReason.LandLocked,
        _ => unit.IsInjured() ? CantBattleReason.NeedResupply : CantBattleReason.None,
    };
}
