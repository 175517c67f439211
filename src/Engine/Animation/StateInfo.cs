namespace Ironvale.Engine;

/// <summary>A state of an animator at this moment.</summary>
/// <param name="Hash">Name id of the state; 0 when there is none.</param>
/// <param name="Normalised">1 after the clip ran through once; goes on rising when it loops.</param>
/// <param name="Length">Seconds of its clip.</param>
public readonly record struct StateInfo(int Hash, float Normalised, float Length, float Speed, bool Loops);
