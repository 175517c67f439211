using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Casts each spell where it does the most, and keeps it while that is too little.</summary>
internal sealed class SpellTactic : ITactic
{
    private const float WOUNDED = .65f;

    /// <summary>The least that a spell must be worth: one gun in the fight, or two soldiers.</summary>
    private const float LEAST_WORTH = 2;

    /// <summary>Seconds until a refused spell is tried again.</summary>
    private const float REST_AFTER_REFUSAL = 8;

    private readonly Dictionary<BaseSpellPanel, double> m_Refused = [];

    public bool TryPlay(IReadOnlyList<APBasePanel> cards, UnitHUD hud, Battlefield field) =>
        field.Front != null && cards.OfType<BaseSpellPanel>().Any(card => TryCast(card, hud, field));

    private bool TryCast(BaseSpellPanel card, UnitHUD hud, Battlefield field)
    {
        if (card.GetSpell() is not { } spell || spell is CommandSpell || Time.Now < m_Refused.GetValueOrDefault(card)
            || !CardPlayer.Play(card, Aim(spell, hud, field)))
            return false;
        if (CardPlayer.CanPlay(card))
            m_Refused[card] = Time.Now + REST_AFTER_REFUSAL;
        return true;
    }

    private static Vector3? Aim(BaseSpell spell, UnitHUD hud, Battlefield field) => spell switch
    {
        APRegenSpell => IsShortOfPoints(hud) ? field.Front : null,
        _ when spell.GetData().m_Role == SpellRole.Defense => FindBest(spell, field.Friends, friend => RateFriend(friend, spell, field)),
        _ => FindBest(spell, field.Enemies, enemy => RateEnemy(enemy, field)),
    };

    /// <summary>A squad waits for its points.</summary>
    private static bool IsShortOfPoints(UnitHUD hud) =>
        hud.GetPanels().OfType<UnitSpawningPanel>().Any(static card => card.GetUnitData() != null && !card.InProgress() && !card.CanDo());

    /// <summary>Tries the places of the units it is meant for, because areas are aimed at somebody.</summary>
    private static Vector3? FindBest(BaseSpell spell, IReadOnlyList<Unit> units, Func<Unit, float> rate)
    {
        var worth = units.ToDictionary(static unit => unit, rate);
        Vector3? best = null;
        float most = LEAST_WORTH;
        foreach (Unit unit in units.Where(unit => worth[unit] > 0))
        {
            Vector3 point = unit.GetPosition() with { Y = 0 };
            float total = spell is ISpellTargeting targeting
                ? targeting.GetTargets(point).Sum(target => worth.GetValueOrDefault(target))
                : units.Where(other => BraskUtil.UnitInRange(point, other, spell.GetExtents().X)).Sum(other => worth[other]);
            if (total >= most && !IsRefused(spell, point))
            {
                best = point;
                most = total + .01f;
            }
        }

        return best;
    }

    /// <summary>The aim is red there. A summoned companion or decoy needs open ground.</summary>
    private static bool IsRefused(BaseSpell spell, Vector3 point) => spell.IsWastedAt(point)
        || (SoldierDB.Get(spell.GetUnitID()) is { } unit && !DeployZoneManager.Get()!.CheckDropZone(point, unit, out _, freeDeploy: true));

    private static float RateFriend(Unit friend, BaseSpell spell, Battlefield field)
    {
        float size = friend.GetData().m_Instances > 1 ? 1 : 2.5f;
        bool heals = spell is AOEHealSpell or AOEPulseLeaderSpell;
        bool isInNeed = heals ? Battlefield.IsWounded(friend, WOUNDED) : field.IsUnderFire(friend);
        return isInNeed ? size : 0;
    }

    private static float RateEnemy(Unit enemy, Battlefield field)
    {
        float worth = Battlefield.GetRole(enemy) switch
        {
            null => enemy.GetData() is SoldierData { m_Class: SoldierClass.Hero } ? 3 : 1,
            BuildingRole.Turret => 3,
            BuildingRole.Spawner => 2,
            BuildingRole.Wall or BuildingRole.Trap => 0,
            _ => .4f,
        };
        if (worth == 0 || !field.IsEngaged(enemy))
            return 0;
        return Battlefield.IsWounded(enemy, .15f) ? worth / 3 : worth;
    }
}
