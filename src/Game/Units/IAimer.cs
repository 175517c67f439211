namespace Ironvale.Game;

/// <summary>An object that may have a target.</summary>
public interface IAimer
{
    Unit? GetTarget();
}
