namespace Ironvale.Game;

/// <summary>Room for the snapshots of a tree debugger. The game itself records none.</summary>
/// <remarks>Unused: for a debugger of sequences.</remarks>
public sealed class TreeDebuggerData
{
    public const int SNAP_SHOT_COUNT = 50;

    private static readonly TreeDebuggerData s_Instance = new();

    private readonly Dictionary<string, SnapShotGroup> m_Objects = [];

    public static TreeDebuggerData Get() => s_Instance;

    public SnapShot?[] GetSnapShotList(string id) =>
        (m_Objects.TryGetValue(id, out SnapShotGroup? group) ? group : m_Objects[id] = new(id, new SnapShot?[SNAP_SHOT_COUNT])).SnapShots;

    /// <summary>Where a debugger would copy the chain; the game keeps no history.</summary>
    public void NewSnapShot(string id, ActSequencer sequencer, ActParams parameters)
    {
    }

    /// <summary>Where a debugger would note params that no node accepted.</summary>
    public void MissedParams(string id, ActParams parameters)
    {
    }

    /// <param name="TimeStamp">Seconds since the start.</param>
    public sealed record SnapShot(ActSequencer Sequencer, string AnimParamsString, string[] FailParamsStrings, float TimeStamp);

    private sealed record SnapShotGroup(string Name, SnapShot?[] SnapShots);
}
