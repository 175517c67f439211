/*
 * Checks the animator states that attack and beam behaviours trigger. Check goes from unit to
 * weapon to state, and FindFault judges each TrackPlayer by itself, so every player in a state
 * needs its own firing sound.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.Game;
using Ironvale.Game.SM;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every weapon winds up visibly before its first shot, and can be heard.</summary>
internal sealed class WeaponCheck : IContentCheck
{
    /// <summary>Seconds.</summary>
    private const float SHORTEST_WIND_UP = 0.2f;

    public IEnumerable<Problem> Check(ContentSet content) =>
        (from unit in BattleUnit.All(content)
         from weapon in unit.Behaviours.OfType<Action2>()
         where weapon is BaseAttackAction2 or BeamAttackAction2
         from state in unit.StatesOf(weapon.GetStateName())
         from tracks in state.Behaviours.OfType<TrackPlayer>()
         let fault = FindFault(tracks)
         where fault != null
         select new Problem("animators", unit.Animator!.Name, "", $"the state {state.Name} {fault}")).Distinct();

    private static string? FindFault(TrackPlayer tracks)
    {
        // True for an empty list as well, so a player without sounds is reported; one sound
        // without unit clustering is enough to pass.
        if (Array.TrueForAll(tracks.m_SFXTrackList, sound => sound.m_UseUnitClustering))
            return "has no firing sound; add one under \"onHit\"";
        // An event starting at 0.15 s is reported, one at exactly 0.2 s passes.
        return Array.Exists(tracks.m_ActionEventTrackList, shot => tracks.m_TimingList[shot.m_TimingID].m_StartTime < SHORTEST_WIND_UP)
            ? $"fires within its first {SHORTEST_WIND_UP} s"
            : null;
    }
}
