using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>
/// The log of one battle: its set-up and what happened at which tick. Replays travel between devices,
/// so the keys of this class and of its events are a wire format.
/// </summary>
public sealed class ReplayData
{
    [JsonInclude] public BattleInitData? InitData { get; set; }

    [JsonInclude] public List<ReplayDataSpawn> SpawnEvents { get; private set; } = [];

    /// <summary>By the unit that took the hit.</summary>
    [JsonInclude] public ReplayDataCollection<ReplayDataHit> HitEvents { get; private set; } = [];

    [JsonInclude] public ReplayDataCollection<ReplayDataProcess> ProcessEvents { get; private set; } = [];

    [JsonInclude] public List<ReplayDataSpell> SpellEvents { get; private set; } = [];

    [JsonInclude] public Dictionary<int, ReplayDataMoveList> MoveEvents { get; private set; } = [];

    /// <summary>The tick of the last event.</summary>
    public int FindLastFrame() =>
        SpawnEvents.Concat<ReplayDataEvent>(SpellEvents).Concat(HitEvents.Values.SelectMany(static hits => hits))
            .Concat(ProcessEvents.Values.SelectMany(static processes => processes)).Select(static logged => logged.Frame).DefaultIfEmpty().Max();

    public void AddSpawnEvent(ReplayDataSpawn spawn) => SpawnEvents.Add(spawn);

    public void AddHitEvent(ReplayDataHit hit) => HitEvents.AddEvent(hit);

    public void AddProcessEvent(ReplayDataProcess process) => ProcessEvents.AddEvent(process);

    public void AddSpellEvent(ReplayDataSpell spell) => SpellEvents.Add(spell);

    /// <returns>False, with an error in the log, when the file could not be written.</returns>
    public bool Save(string path) => BraskUtil.CompressUsingGZip(Json.Write(this, indented: true), path);

    /// <param name="path">A file written by <see cref="Save"/>.</param>
    /// <param name="workFile">Receives the decompressed text.</param>
    /// <returns>Null, with an error in the log, when the file is not a replay.</returns>
    public static ReplayData? Load(string path, string workFile) =>
        BraskUtil.DepresseUsingGZip(new FileInfo(path), workFile)
            ? ServerInterface.SafeDeserialize<ReplayData>(File.ReadAllText(workFile))
            : null;
}
