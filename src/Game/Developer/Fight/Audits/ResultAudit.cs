/*
 * Keeps its own record of the defenders and holds the battle's statistics against it. CheckFrame
 * collects the defenders and compares the kills while the battle runs. CheckResult then uses the
 * same record once, at the end, for stars and buildings, and the cards of the HUD for the losses.
 */
using Ironvale.Game.UI;
using StarObjective = Ironvale.Game.BattleStats.StarObjective;

namespace Ironvale.Game.Developer;

/// <summary>Compares the kills, stars, ruins and injuries that a battle reports with what has happened on the field.</summary>
public sealed class ResultAudit : BattleAudit
{
    /// <summary>All defenders ever seen, by id.</summary>
    private readonly Dictionary<int, (Unit Unit, UnitData Card)> m_Defenders = [];

    protected override void CheckFrame()
    {
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            // The initial team counts, so a defender that changes sides stays in the record. Its
            // card is stored beside it, to be readable when the unit no longer exists.
            if (unit.Exists() && unit.GetAllegiance().GetInitialTeam() == Team.Defender)
                m_Defenders.TryAdd(unit.GetID(), (unit, unit.GetData()));
        }

        foreach (var kills in BattleDamageHandler.Instance.GetKillCountInfo())
        {
            int gone = m_Defenders.Values.Count(defender => defender.Card.m_FullName == kills.unitID && IsGone(defender.Unit));
            // Only too many kills are noted: 3 counted with 2 gone is a fault, 2 counted with 3
            // gone is not.
            if (kills.count > gone)
                Note($"{kills.count} kills of {kills.unitID} are counted, but {gone} are gone");
        }
    }

    protected override void CheckResult()
    {
        CheckStars();
        CheckBuildings();
        if (!BattleStats.IsStarObjectiveComplete(StarObjective.HQDestroyed))
            CheckInjuries();
    }

    /// <summary>
    /// Existence comes first, so that a destroyed unit is not asked for its health.
    /// </summary>
    private static bool IsGone(Unit unit) => !unit.Exists() || unit.GetHealth().IsDead();

    private void CheckStars()
    {
        float destroyed = ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building);
        // Other defenders pass the test, so the star is due when no headquarters in the record
        // still stands.
        Compare(StarObjective.HQDestroyed, m_Defenders.Values
            .All(static defender => defender.Card is not BuildingData { m_Role: BuildingRole.HQ } || IsGone(defender.Unit)));
        // Progress must exceed the limit; just reaching it earns no star.
        Compare(StarObjective.BaseDestruction1, destroyed > GlobalTunableDB.Instance.BaseDestructionPercent1);
        Compare(StarObjective.BaseDestruction2, destroyed > GlobalTunableDB.Instance.BaseDestructionPercent2);

        void Compare(StarObjective star, bool isEarned)
        {
            if (BattleStats.IsStarObjectiveComplete(star) != isEarned)
                Note($"The star for {star} is {(isEarned ? "missing" : "not earned")}");
        }
    }

    /// <summary>A mine that has gone off is laid again.</summary>
    private void CheckBuildings()
    {
        HashSet<int> counted = [.. BattleStats.GetDestroyedBuildings()];
        foreach ((int id, (Unit unit, UnitData card)) in m_Defenders)
        {
            // The two answers must agree, so a mismatch is noted in both directions. Negative ids
            // are left out.
            if (id >= 0 && card is BuildingData { m_Role: not BuildingRole.Trap } && IsGone(unit) != counted.Contains(id))
                Note($"{card.m_FullName} {id} {(IsGone(unit) ? "has fallen, but is not counted" : "is counted, but stands")}");
        }
    }

    /// <summary>The cards report their losses until the headquarters falls.</summary>
    private void CheckInjuries()
    {
        foreach (UnitSpawningPanel squad in ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD)!.GetPanels().OfType<UnitSpawningPanel>())
        {
            // A card without units is skipped, so it can't pass for a lost squad.
            if (squad.GetUnits().Count > 0 && !squad.IsUnitAlive() && !BattleStats.GetKilledUnitIDs().Contains(squad.GetUnitData()!.GetID()))
                Note($"The loss of {squad.GetUnitData()!.m_FullName} is not counted");
        }
    }
}
