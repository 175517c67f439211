namespace Ironvale.Game.Tests;

/// <summary>A record that wants twice the room.</summary>
public sealed class TallRecord(int number) : ListRecord(number), ScrollBox2SizeOverride
{
    public Vector2 Size => new(300, 160);
}
