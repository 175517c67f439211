namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_BASE_MOVE_BUILDING"/>.</summary>
public sealed class MoveBuilding
{
    public required int id;
    public required float x;
    public required float z;
    public ExtraData? json;
}
