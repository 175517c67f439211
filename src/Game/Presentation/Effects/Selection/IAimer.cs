namespace Ironvale.Game;

/// <summary>Somebody who aims at somebody else, or at nobody.</summary>
public interface IAimer
{
    Unit? GetTarget();
}
