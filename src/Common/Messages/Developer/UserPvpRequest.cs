namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_ADD_PVP_NODE"/>.</summary>
public class UserPvpRequest
{
    public required int faction;
    public required string node;
    public required string oppID;
}
