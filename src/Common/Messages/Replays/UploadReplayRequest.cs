namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.REPLAY_UPLOAD"/>, beside the file.</summary>
public class UploadReplayRequest
{
    public required string replay_id;
    public required string replay_version;
}
