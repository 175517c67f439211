/*
 * Checks that cards can be assembled into battle units and that the parts fit together. Cards
 * without a template or model are reported first, because BattleUnit.All leaves them out. The
 * units that remain are examined in parallel for components, collider, animator and joints.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.ContentBuild.Models;
using Ironvale.Game;
using Ironvale.Game.SM;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Every card has a battle template with the components that every unit needs, and its model has an animator and the joints that are named for it.
/// </summary>
internal sealed class UnitTemplateCheck : IContentCheck
{
    private static readonly Type[] s_OfAll = [typeof(Unit), typeof(HealthBehaviour), typeof(BaseTargetingBehaviour)];

    public IEnumerable<Problem> Check(ContentSet content)
    {
        // Groups the joint names by the asset that refers to them; an owner without any gives an
        // empty sequence, not an error.
        ILookup<EngineObject?, string> joints = content.References.Where(found => found.Mark is JointAttribute)
            .ToLookup(found => found.Owner, found => found.Name);
        List<Problem> problems =
        [
            .. BattleUnit.CardsWithoutTemplate(content).Select(card => new Problem(card.m_Name, card.m_Name, "", "has no battle template")),
            .. BattleUnit.CardsWithoutModel(content).Select(card => new Problem(
                card is BuildingData ? "BuildingLooks.cs" : "CastModels.cs", card.m_Name, "", "has no model; write one, from which its image is rendered too")),
        ];
        // ToList finishes the query over the content before the workers start, and AsOrdered keeps
        // the problems in the order of the units. Each unit goes to one worker, which matters
        // because its Joints and Behaviours are filled on first use.
        problems.AddRange(BattleUnit.All(content).ToList().AsParallel().AsOrdered()
            .SelectMany(unit => FindMissingParts(unit).Concat(FindMissingJoints(unit, joints))));
        return problems.Distinct();
    }

    private static IEnumerable<Problem> FindMissingParts(BattleUnit unit)
    {
        foreach (Type required in s_OfAll.Where(required => !unit.Root.Components.Any(required.IsInstanceOfType)))
            yield return unit.Report("components", $"has no {required.Name}");
        // The model's collider is considered only if the template has none, so a collider of
        // another shape found in the template is reported whatever the model has.
        if ((unit.Root.GetBelow<Collider>(inactive: true) ?? unit.Model.Root.GetBelow<Collider>(inactive: true)) is not (BoxCollider or CapsuleCollider))
            yield return unit.Report("components", "has no box or capsule collider");
        if (unit.Animator == null && ModelCatalogue.Find(unit.Model.Name).Animator.Length == 0)
            yield return new Problem(unit.Model.Name, unit.Card.m_Name, "", "the model names no animator");
    }

    private static IEnumerable<Problem> FindMissingJoints(BattleUnit unit, ILookup<EngineObject?, string> joints) =>
        from process in unit.Behaviours
        from joint in joints[process].Concat(JointsOfEffects(unit, process))
        where !unit.Joints.Contains(joint)
        select unit.Report(process.Name, $"{unit.Model.Name} has no joint {joint}");

    /// <summary>
    /// Effects name joints in the animator's spawn tracks, not in the behaviour, so they are found
    /// through the states that the behaviour triggers. Tracks without a joint name need none.
    /// </summary>
    private static IEnumerable<string> JointsOfEffects(BattleUnit unit, UnitProcess process) =>
        from state in unit.StatesOf((process as Action2)?.GetStateName() ?? "")
        from player in state.Behaviours.OfType<TrackPlayer>()
        from track in player.m_SpawnTrackList
        where track.m_JointName.Length > 0
        select track.m_JointName;
}
