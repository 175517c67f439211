/*
 * Holds an alliance's name, empty by default, for use in BattleDetails.
 */
namespace Ironvale.Messages;

public class BattleAlliance
{
    public string name = "";
}
