namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_SET_PROGRESS"/>.</summary>
public class SetProgressRequest
{
    public required int faction;
    public required int level;
    public required int key;
}
