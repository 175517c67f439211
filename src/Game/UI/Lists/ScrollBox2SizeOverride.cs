namespace Ironvale.Game;

/// <summary>A record whose row has a size of its own. After a change the list wants to be rebuilt.</summary>
public interface ScrollBox2SizeOverride
{
    Vector2 Size { get; }
}
