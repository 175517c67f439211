using Ironvale.ContentBuild.Data;
using Ironvale.Game;
using Ironvale.Game.SM;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Every animator state that a behaviour names exists on each unit that can run the behaviour. Without an event track an
/// attack hits nothing, and without an end track the unit hangs.
/// </summary>
internal sealed class BehaviourStateCheck : IContentCheck
{
    public IEnumerable<Problem> Check(ContentSet content)
    {
        ILookup<EngineObject?, string> states = content.References.Where(found => found.Mark is AnimatorStateAttribute)
            .ToLookup(found => found.Owner, found => found.Name);

        // Any unit may be stunned or put to sleep.
        List<UnitProcess> inflicted = [.. BehaviourLinks.AllPushed(content).OfType<CCAction2>()];
        return (from unit in BattleUnit.All(content)
                where unit.Animator != null
                from process in unit.Behaviours.Concat(inflicted)
                from state in states[process]
                let fault = FindFault(unit, state)
                where fault != null
                select unit.Report(process.Name, fault)).Distinct();
    }

    private static string? FindFault(BattleUnit unit, string name)
    {
        AnimatorAsset animator = unit.Animator!;
        if (!unit.StatesOf(name).Any() || !animator.Parameters.Any(known => known.Name == name && known.Kind == AnimatorParameterKind.Trigger))
            return $"the animator {animator.Name} has no state and trigger {name}";

        return unit.StatesOf(name).FirstOrDefault(state => !HasTracks(state, name)) is { } silent
            ? $"the state {silent.Name} of {animator.Name} needs at least one event track and exactly one end track for {name}"
            : null;
    }

    private static bool HasTracks(AnimatorState state, string action)
    {
        List<TrackPlayer> players = [.. state.Behaviours.OfType<TrackPlayer>()];
        return players.SelectMany(player => player.m_ActionEventTrackList).Any(track => track.m_ActionStateName == action)
            && players.SelectMany(player => player.m_ActionEndTrackList).Count(track => track.m_ActionStateName == action) == 1;
    }
}
