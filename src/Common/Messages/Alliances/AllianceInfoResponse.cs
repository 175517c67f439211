/*
 * Joins an alliance with its members; UserLoginResponse embeds it, too.
 */
namespace Ironvale.Messages;

public class AllianceInfoResponse : BaseServerResponse
{
    public bool allianceFound;
    public AllianceInfo? allianceInfo;
    public AllianceMemberInfo[]? memberInfo;
}
