/*
 * Merges the attacker's spawns and the logged spells into one queue ordered by tick, with one card
 * per id. Show then takes entries off the front as playback advances, so Initialize has to run
 * first and ticks must not go backwards.
 */
namespace Ironvale.Game.UI;

/// <summary>The cards that the attacker plays in a replay, in the order of their first use.</summary>
public sealed class ReplayCards : Behaviour
{
    private readonly Queue<(int Frame, ReplayCard Card)> m_Plays = [];

    [Authored] private ReplayCard m_Source = null!;

    public void Initialize(ReplayData replay)
    {
        IEnumerable<(int Frame, int Card)> squads = replay.SpawnEvents.Where(static unit => unit.Team == Team.Attacker)
            .Select(static unit => (unit.Frame, unit.UnitID));
        IEnumerable<(int Frame, int Card)> spells = replay.SpellEvents.Where(static spell => spell.SpellDataID != CardData.INVALID_ID)
            .Select(static spell => (spell.Frame, spell.SpellDataID));
        Dictionary<int, ReplayCard> cards = [];
        // Show stops at the first later entry, so the queue must be sorted. Plays of id 5 at tick
        // 10, id 7 at 40 and id 5 at 90 make two cards but three entries.
        foreach ((int frame, int id) in squads.Concat(spells).OrderBy(static play => play.Frame))
        {
            if (!cards.TryGetValue(id, out ReplayCard? card))
            {
                cards[id] = card = World.Copy(m_Source, Transform);
                card.Initialize(CardDB.Get(id)!);
            }

            m_Plays.Enqueue((frame, card));
        }
    }

    /// <summary>Lights up what has been played by that tick.</summary>
    public void Show(int frame)
    {
        while (m_Plays.TryPeek(out (int Frame, ReplayCard Card) next) && next.Frame <= frame)
            m_Plays.Dequeue().Card.Play();
    }
}
