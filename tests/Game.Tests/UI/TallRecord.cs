namespace Ironvale.Game.Tests;

/// <summary>A record with twice the usual size.</summary>
public sealed class TallRecord(int number) : ListRecord(number), ScrollBox2SizeOverride
{
    public Vector2 Size => new(300, 160);
}
