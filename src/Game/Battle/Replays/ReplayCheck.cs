/*
 * Checks a loaded replay before playback and reports the first problem found. The order matters:
 * the set-up is tested for null first, and the events are tested for null entries before
 * FindUnknownCard reads their ids.
 */
namespace Ironvale.Game;

/// <summary>Finds what would break the playback of a replay, which may have come from any other device.</summary>
public static class ReplayCheck
{
    /// <returns>The first problem, for the log; null when the replay can be played.</returns>
    public static string? FindProblem(ReplayData replay) =>
        replay.InitData is not { } battle ? "it has no set-up"
        : !HasSoundEvents(replay) ? "an event is damaged"
        : battle.GetCurrencies().Length < (int)FactionCurrency.NumTypes ? "its loot is damaged"
        : !HasKnownMap(battle) ? $"its map {battle.GetPveDataID()} is unknown"
        : FindUnknownCard(replay, battle) is { } id ? $"its card {id} is unknown"
        : null;

    /// <summary>
    /// The spawn pattern refuses a null entry as well as any other team. A move needs a positive
    /// duration because playback divides by it; an empty path passes.
    /// </summary>
    private static bool HasSoundEvents(ReplayData replay) =>
        replay.SpawnEvents.TrueForAll(static spawn => spawn is { Team: Team.Attacker or Team.Defender })
        && replay.SpellEvents.TrueForAll(static spell => spell != null)
        && IsComplete(replay.HitEvents)
        && IsComplete(replay.ProcessEvents)
        && replay.MoveEvents.Values.All(static moves => moves?.List.TrueForAll(static move => move.Duration > 0) == true);

    private static bool IsComplete<TEvent>(ReplayDataCollection<TEvent> events)
        where TEvent : ReplayDataEvent => events.Values.All(static list => list?.TrueForAll(static logged => logged != null) == true);

    /// <summary>
    /// A PvP battle passes without a lookup; otherwise both the scene and the map id must match the
    /// local data.
    /// </summary>
    private static bool HasKnownMap(BattleInitData battle) =>
        battle.IsPvp() || (battle.GetPveData() is { } map && map.m_MapScene == battle.GetEnemyMapName() && map.m_MapID == battle.GetPveBaseName());

    private static int? FindUnknownCard(ReplayData replay, BattleInitData battle)
    {
        int[] units =
        [
            .. replay.SpawnEvents.Select(static spawn => spawn.UnitID),
            .. battle.GetCards().Select(static card => card.ID),
            .. battle.GetOpponentData().GetBuildings().Select(static building => building.DataID),
        ];
        // These slots may be empty, so INVALID_ID is filtered out of them, while in the units
        // above it is looked up like any other id.
        int[] optional = [battle.GetGarrisonHero(), battle.GetGarrisonAirUnit()];
        int[] spells = [.. battle.GetSpells(), .. battle.GetLeaderSpells(), .. replay.SpellEvents.Select(static spell => spell.SpellDataID)];
        // The cast to int? lets FirstOrDefault return null when every id is known; with plain int
        // it would return 0, and FindProblem would report card 0 as unknown.
        return units.Concat(optional.Where(IsSet)).Where(static id => DBManager.Tables.GetUnitData(id) == null)
            .Concat(spells.Where(static id => IsSet(id) && SpellDB.Get(id) == null))
            .Select(static id => (int?)id)
            .FirstOrDefault();
    }

    private static bool IsSet(int id) => id != CardData.INVALID_ID;
}
