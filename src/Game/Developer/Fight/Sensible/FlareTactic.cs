using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>
/// Calls all squads to one target: a gun that shoots while they smash pots, and the headquarters once the other stars are won. Its fall ends
/// the battle, so before that they are called away from it.
/// </summary>
internal sealed class FlareTactic : ITactic
{
    private const float CALL_RANGE = 14;

    /// <summary>Seconds that squads need for the headquarters.</summary>
    private const float FINAL_ASSAULT = 40;

    public bool TryPlay(IReadOnlyList<APBasePanel> cards, UnitHUD hud, Battlefield field)
    {
        if (field.Front is not { } front || cards.OfType<SpellCardPanel>().FirstOrDefault(static card => card.GetSpell() is CommandSpell) is not { } flare)
            return false;
        Unit? target = ShouldStorm() ? field.Enemies.FirstOrDefault(IsHeadquarters)
            : field.Friends.Count(static friend => friend.GetTarget() is { } target && IsHeadquarters(target)) * 2 >= field.Friends.Count
                ? FindOther(front, field)
            : FindGun(front, field);
        return target != null && field.Friends.Count(friend => friend.GetTarget() == target) * 2 < field.Friends.Count
            && CardPlayer.Play(flare, target.GetPosition() with { Y = 0 });
    }

    private static bool IsHeadquarters(Unit unit) => Battlefield.GetRole(unit) == BuildingRole.HQ;

    private static Unit? FindOther(Vector3 front, Battlefield field) => field.Enemies
        .Where(static enemy => Battlefield.GetRole(enemy) is not (null or BuildingRole.HQ or BuildingRole.Wall or BuildingRole.Trap))
        .MinBy(enemy => Core.Util.DistanceXZ(enemy.GetPosition(), front));

    private static bool ShouldStorm() => !BattleStats.IsStarObjectiveComplete(BattleStats.StarObjective.HQDestroyed)
        && (BattleStats.IsStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction2) || BattleTimer.Get()!.GetRemainingTime() < FINAL_ASSAULT);

    /// <summary>Only while most squads attack something harmless; else they choose well enough by themselves.</summary>
    private static Unit? FindGun(Vector3 front, Battlefield field)
    {
        int wasted = field.Friends.Count(
            static friend => friend.GetTarget() is { } target && BraskUtil.IsEnemy(friend, target) && !Battlefield.IsArmed(target));
        return wasted * 2 < field.Friends.Count ? null : field.Enemies
            .Where(enemy => Battlefield.GetRole(enemy) == BuildingRole.Turret && enemy.GetTarget() != null)
            .Where(enemy => Core.Util.DistanceXZ(enemy.GetPosition(), front) < CALL_RANGE)
            .MinBy(static enemy => enemy.GetHealth().GetCurrentHealth() / MathF.Max(enemy.GetData().m_DPS, 1));
    }
}
