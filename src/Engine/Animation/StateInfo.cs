namespace Ironvale.Engine;

/// <summary>A snapshot of an animator state.</summary>
/// <param name="Hash">Name id of the state; 0 if there is no state.</param>
/// <param name="Normalised">1 after the clip has played once; keeps increasing while it loops.</param>
/// <param name="Length">Length of its clip in seconds.</param>
public readonly record struct StateInfo(int Hash, float Normalised, float Length, float Speed, bool Loops);
