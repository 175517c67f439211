/*
 * Returns a player's statistics; found stays true unless the response sets it to false.
 */
namespace Ironvale.Messages;

public class PlayerStatRequestResponse : BaseServerResponse
{
    public bool found = true;
    public ServerStats? stats;
    public string[]? last_squad_units;
    public UserData? user_info;
}
