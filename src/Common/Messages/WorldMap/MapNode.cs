/*
 * Describes a map node and its opponent; oppData is null if no player data is included.
 */
namespace Ironvale.Messages;

public class MapNode
{
    public string node = "";
    public string oppType = "";
    public string oppID = "";
    public PvpOppInfo? oppData;
    public int elapsedTime;
    public int trophyChangeWin;
    public int trophyChangeLoss;
}
