/*
 * Returns a saved replay's id, a number here but text in UploadReplayRequest.
 */
namespace Ironvale.Messages;

public class SaveReplayResponse : BaseServerResponse
{
    public int replay_id;
    public string? filename;
    public int msgNum;
}
