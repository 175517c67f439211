/*
 * Compares the player's faction with the one each object is meant for and switches the object on
 * or off, on enabling and whenever UpdateActiveStates is called.
 */
namespace Ironvale.Game;

/// <summary>Shows and hides objects depending on the player's faction.</summary>
public sealed class FactionSpecificEnabler : Behaviour
{
    /// <summary>Applies to this object itself.</summary>
    [Authored] public bool ApplyToSelf { get; private set; }

    [Authored] public Faction EnabledForFaction { get; private set; }
    [Authored] public SceneObject[] EnabledForBrask { get; private set; } = [];
    [Authored] public SceneObject[] EnableForSkarn { get; private set; } = [];

    public void UpdateActiveStates()
    {
        // Without a wallet the faction is unknown, and everything keeps its state.
        if (PlayerWallet.Get()?.GetPlayerFaction() is not { } faction)
            return;
        foreach (SceneObject thing in EnabledForBrask)
            thing.Active = faction == Faction.Brask;
        // Runs after the other list, so an object in both ends up following this one.
        foreach (SceneObject thing in EnableForSkarn)
            thing.Active = faction == Faction.Skarn;
        if (ApplyToSelf)
            Object.Active = faction == EnabledForFaction;
    }

    protected override void WhenEnabled() => UpdateActiveStates();
}
