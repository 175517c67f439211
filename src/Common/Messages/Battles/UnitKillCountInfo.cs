/*
 * Pairs a unit with its kills for PvpResults.killCountInfo; an omitted unitID stays empty.
 */
namespace Ironvale.Messages;

public class UnitKillCountInfo
{
    public string unitID = "";
    public int count;
}
