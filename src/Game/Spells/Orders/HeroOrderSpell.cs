namespace Ironvale.Game;

/// <summary>A spell that only gives the hero an order and ends at once; one of the hero's actions does the rest.</summary>
public abstract class HeroOrderSpell : BaseSpell
{
    protected static Unit? Leader => UnitManager.Get()?.GetLeader();

    /// <summary>In most vehicles the hero is too busy.</summary>
    public override string? GetObstacle() => Leader is { } leader && leader.IsInVehicle() && IsBusy(leader) ? "Text_Battle_OnBoard" : null;

    public override bool OnCooldown() => Leader is not { } leader || IsBusy(leader) || base.OnCooldown();

    /// <returns>False without a hero, or when the hero has no such action.</returns>
    protected static bool Give<T>(Action<T> prepare) where T : Action2
    {
        if (Leader?.GetAction<T>() is not { } action)
            return false;

        prepare(action);
        action.Request();
        return true;
    }

    /// <summary>A hero who is still casting would not take the order.</summary>
    private static bool IsBusy(Unit leader) =>
        leader.GetCurrentAction() is { } action && (!action.AllowInterrupts || action.GetPriority() >= UnitProcess.Priority.Spell);
}
