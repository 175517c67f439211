using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>A lazy player: lands on one side, deploys whatever it can pay for and casts its spells where the fighting is.</summary>
public sealed class ScriptedAttacker : CardPlayer
{
    /// <summary>Spells go to targets this close to an attacker, where the fighting is.</summary>
    private const float ENGAGED_RANGE = 10;

    private const float WOUNDED_SHARE = 0.6f;

    private const float LONGEST_DROP = 5, LONGEST_STANDSTILL = 30;

    private readonly LandingSites m_Sites = new();
    private float m_Destroyed;
    private double m_LastProgress;

    /// <summary>At 0 the attacker retreats as soon as the attack is stuck.</summary>
    public int LandingsLeft { get; set; } = int.MaxValue;

    protected override bool WantsToRetreat() => LandingsLeft == 0 && IsHopeless();

    protected override bool PlayOneCard(UnitHUD hud)
    {
        foreach (APBasePanel? card in hud.GetPanels())
        {
            if (TryPlay(card))
                return true;
        }

        foreach (APBasePanel card in GetHeroSpells(hud))
        {
            if (TryPlay(card))
                return true;
        }

        return false;
    }

    private static Vector3? Aim(BaseSpell spell)
    {
        if (spell is CommandSpell)
            return null;
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit?.GetTeam() != Team.Attacker || unit.GetHealth().IsDead())
                continue;
            if ((spell.GetData().m_Role == SpellRole.Defense ? IfWounded(unit) : GetEngagedEnemy(unit)) is not { } target)
                continue;
            Vector3 point = target.GetPosition() with { Y = 0 };
            if (spell is not ISpellTargeting targeting || targeting.GetTargets(point).Count > 0)
                return point;
        }

        return null;
    }

    private static Unit? IfWounded(Unit unit) => unit.GetHealth().GetRemainingHealthPercentage() < WOUNDED_SHARE ? unit : null;

    private static Unit? GetEngagedEnemy(Unit unit) =>
        unit.GetTarget() is { } target && BraskUtil.IsEnemy(unit, target) && BraskUtil.UnitsInRange(unit, target, ENGAGED_RANGE) ? target : null;

    /// <summary>The field is empty and no squad is on its way down, or the survivors reach nothing, like a boat before an empty shore.</summary>
    private bool IsHopeless()
    {
        float destroyed = ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building);
        if (destroyed > m_Destroyed)
        {
            m_Destroyed = destroyed;
            m_LastProgress = Time.Now;
        }
        return Time.Now - m_LastProgress > (LandingSites.GetCentre(Team.Attacker) == null ? LONGEST_DROP : LONGEST_STANDSTILL);
    }

    private bool Land(UnitSpawningPanel squad)
    {
        if (LandingsLeft == 0 || !Play(squad, m_Sites.Choose(squad.GetUnitData()!)))
            return false;
        LandingsLeft -= 1;
        m_LastProgress = Time.Now;
        return true;
    }

    private bool TryPlay(APBasePanel? card) => CanPlay(card) && card switch
    {
        UnitSpawningPanel squad => Land(squad),
        BaseSpellPanel spell => Play(card, Aim(spell.GetSpell()!)),
        _ => false,
    };
}
