namespace Ironvale.Game;

/// <summary>A record whose row has its own size. Rebuild the list after the size changes.</summary>
public interface ScrollBox2SizeOverride
{
    Vector2 Size { get; }
}
