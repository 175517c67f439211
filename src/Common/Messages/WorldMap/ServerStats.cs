/*
 * Holds a player's totals, which are 0 if absent; the most used unit is null if absent.
 */
namespace Ironvale.Messages;

public class ServerStats
{
    public int wins;
    public int three_stars_wins;
    public int successful_defenses;
    public string? most_used_coreid;
    public int unlocked_units;
    public int total_donations;
    public int controlled_bases;
    public int highest_trophies;
}
