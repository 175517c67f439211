namespace Ironvale.Game;

/// <summary>The one way by which health and armour change in a battle.</summary>
public static class HitManager
{
    static HitManager() => Host.OnReset(static () => OnHit = null);

    /// <summary>Raised for every applied hit, including misses.</summary>
    public static event Action<Hit>? OnHit;

    /// <summary>
    /// In a replay this only pushes the on-hit behaviours; the damage comes from <see cref="ReplayHit"/>. What still lands after the end
    /// of a battle changes nothing, as its result has been reported.
    /// </summary>
    public static void ApplyHit(Hit hit)
    {
        if (hit.taker is not { } taker)
            return;
        if (Modes.InReplay)
        {
            taker.PushHitProcesses(hit);
            return;
        }

        if (VictoryConditions.IsDecided())
            return;
        taker.ApplyHit(hit);
        OnHit?.Invoke(hit);
    }

    /// <summary>Applies the outcome of a recorded hit.</summary>
    public static void ReplayHit(Hit hit) => hit.taker?.ReplayHit(hit);
}
