namespace Ironvale.Game;

/// <summary>A list of members on screen; it may be gone when the answer comes.</summary>
public interface IAllianceMembersList
{
    bool Exists { get; }

    void Populate(ServerInterface.AllianceMemberInfo[] members, int faction);
}
