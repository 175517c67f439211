/*
 * Carries the name and level inside PlayerInfoResponse; a null name is omitted.
 */
namespace Ironvale.Messages;

public class PlayerInformation
{
    public string? name;
    public int level;
}
