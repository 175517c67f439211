/*
 * Adds the mission's id, null unless set, to the claim fields.
 */
namespace Ironvale.Messages;

public class ClaimMissionResponse : ClaimResponse
{
    public string? missionid;
}
