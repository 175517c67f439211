/*
 * Compares the allowed flag of every behaviour asset with the way the behaviour gets started.
 * Check first collects the behaviours that others push or switch, then adds those whose type runs
 * on request; these must not be allowed. Types that run by themselves must be.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// The scheduler begins every allowed behaviour whenever it can: an allowed stun would last for ever, and an allowed go-to
/// would march its unit to the origin.
/// </summary>
internal sealed class AllowedFlagCheck : IContentCheck
{
    public IEnumerable<Problem> Check(ContentSet content)
    {
        List<(AssetSource Source, UnitProcess Asset)> all = [.. content.All<UnitProcess>()];
        // Complete before the loop begins, because a behaviour may be started by an asset that
        // comes later in the list.
        HashSet<UnitProcess> started = [.. BehaviourLinks.AllPushed(content), .. all.SelectMany(found => BehaviourLinks.Switched(found.Asset))];
        foreach ((AssetSource source, UnitProcess process) in all)
        {
            // The order matters: a started behaviour that is allowed is reported here and never
            // reaches the second test. A behaviour that fits neither case is accepted with either
            // flag.
            if (process.IsAllowed && (started.Contains(process) || RunsOnRequest(process)))
                yield return new Problem(source.File, source.Name, "m_Allowed", "must be false, because something else starts this behaviour");
            else if (!process.IsAllowed && RunsByItself(process))
                yield return new Problem(source.File, source.Name, "m_Allowed", "must be true, or the behaviour never runs");
        }
    }

    /// <summary>
    /// Type patterns match derived classes too, so a new subclass of one of these falls under the
    /// same rule.
    /// </summary>
    private static bool RunsOnRequest(UnitProcess process) => process is CCAction2 or TauntedPassive2 or TauntAction2
        or GoToAction2 or ForceMoveAction2 or IntroAction2 or DespawnAction2 or CheatDeathAction2
        or PilotAction2 or ExitVehicleAction2 or OmniSlashAction2 or LeaderAction2;

    private static bool RunsByItself(UnitProcess process) => process is DeathAction2 or IdleAction2 or MoveToTargetAction2 or RotateAction2
        or PowerAction2 or RideAlongPassive or CCImmunityPassive or CheatDeathPassive;
}
