/*
 * Notes the login in the calendars, then heals the cards whose healing time is over.
 */
namespace Ironvale.Server;

/// <summary>Brings a player's state up to the moment of his login.</summary>
internal sealed class Settlement(DesignTables tables, Calendars calendars)
{
    private const int MINUTE = 60;

    public void Settle(Player player, long now)
    {
        calendars.NoteLogin(player, now);
        foreach ((string name, Card card) in player.Belongings.Cards)
        {
            // Injured is the time of the injury, 0 for a healthy card: hurt at 1000 with 5 minutes
            // to heal, it recovers from 1300.
            if (card.Injured > 0
                && tables.Soldiers.TryGet(CardNames.NameLevelToID(name, card.Level), out SoldierData? soldier)
                && card.Injured + soldier.m_HealTimeMin * MINUTE <= now)
                card.Injured = 0;
        }
    }
}
