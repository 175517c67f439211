namespace Ironvale.Messages;

public sealed class MoveBuilding
{
    public int id;
    public float x;
    public float z;
    public ExtraData? json;
}
