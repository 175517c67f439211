using Ironvale.ContentBuild.Data;
using Ironvale.Game;
using Ironvale.Game.SM;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every card has a battle template with the components that every unit needs, and its model has the joints that are named for it.</summary>
internal sealed class UnitTemplateCheck : IContentCheck
{
    private static readonly Type[] s_OfAll = [typeof(Unit), typeof(HealthBehaviour), typeof(BaseTargetingBehaviour)];

    public IEnumerable<Problem> Check(ContentSet content)
    {
        ILookup<EngineObject?, string> joints = content.References.Where(found => found.Mark is JointAttribute)
            .ToLookup(found => found.Owner, found => found.Name);
        List<Problem> problems =
            [.. BattleUnit.CardsWithoutAssets(content).Select(card => new Problem("units", card.m_Name, "", "has no battle template or no model"))];
        problems.AddRange(BattleUnit.All(content).ToList().AsParallel().AsOrdered()
            .SelectMany(unit => FindMissingParts(unit).Concat(FindMissingJoints(unit, joints))));
        return problems.Distinct();
    }

    private static IEnumerable<Problem> FindMissingParts(BattleUnit unit)
    {
        foreach (Type required in s_OfAll.Where(required => !unit.Root.Components.Any(required.IsInstanceOfType)))
            yield return unit.Report("components", $"has no {required.Name}");
        if ((unit.Root.GetBelow<Collider>(inactive: true) ?? unit.Model.Root.GetBelow<Collider>(inactive: true)) is not (BoxCollider or CapsuleCollider))
            yield return unit.Report("components", "has no box or capsule collider");
    }

    private static IEnumerable<Problem> FindMissingJoints(BattleUnit unit, ILookup<EngineObject?, string> joints) =>
        from process in unit.Behaviours
        from joint in joints[process].Concat(JointsOfEffects(unit, process))
        where !unit.Joints.Contains(joint)
        select unit.Report(process.Name, $"{unit.Model.Name} has no joint {joint}");

    private static IEnumerable<string> JointsOfEffects(BattleUnit unit, UnitProcess process) =>
        from state in unit.StatesOf((process as Action2)?.GetStateName() ?? "")
        from player in state.Behaviours.OfType<TrackPlayer>()
        from track in player.m_SpawnTrackList
        where track.m_JointName.Length > 0
        select track.m_JointName;
}
