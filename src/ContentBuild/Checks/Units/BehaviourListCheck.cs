/*
 * Checks the behaviour list of each assembled unit in two passes: FindMissing looks for the types
 * that its kind requires, and FindBrokenLinks for behaviours that others switch but the list lacks
 * or has in the wrong order.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>A unit lists the behaviours that its kind needs, and all that its other behaviours rely on.</summary>
internal sealed class BehaviourListCheck : IContentCheck
{
    private static readonly Type[] s_OfMovers = [typeof(GoToAction2), typeof(ForceMoveAction2), typeof(MoveToTargetAction2), typeof(IdleAction2)];

    public IEnumerable<Problem> Check(ContentSet content) =>
        BattleUnit.All(content).SelectMany(unit => FindMissing(unit).Concat(FindBrokenLinks(unit))).Distinct();

    private static IEnumerable<Problem> FindMissing(BattleUnit unit)
    {
        // A headquarters needs its own death behaviour; the general one alone is not enough.
        Type death = unit.Card is BuildingData { m_Role: BuildingRole.HQ } ? typeof(HQDeathAction2) : typeof(DeathAction2);
        // Only units with a PathfindingAI need the movers' behaviours, but all need a death.
        // Subclasses satisfy a requirement.
        return from required in (unit.Root.Get<PathfindingAI>() != null ? s_OfMovers : []).Append(death)
               where !unit.Behaviours.Exists(required.IsInstanceOfType)
               select unit.Report("m_Processes", $"has no {required.Name}");
    }

    private static IEnumerable<Problem> FindBrokenLinks(BattleUnit unit)
    {
        foreach (UnitProcess process in unit.Behaviours)
        {
            if (process is RideAlongPassive { m_AttachPoints: [] })
                yield return unit.Report(process.Name, "has no seat");

            foreach (UnitProcess switched in BehaviourLinks.Switched(process))
            {
                // The order counts only for StartPassiveAction2: if it is at index 2 and its
                // passive at index 4, it is reported, since the passive must come first.
                if (!unit.Behaviours.Contains(switched))
                    yield return unit.Report(process.Name, $"switches {switched.Name}, which the unit does not list");
                else if (process is StartPassiveAction2 && unit.Behaviours.IndexOf(switched) > unit.Behaviours.IndexOf(process))
                    yield return unit.Report(process.Name, $"must be listed after {switched.Name}");
            }
        }
    }
}
