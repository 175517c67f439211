/*
 * Indexes the tunings of one sheet by the id derived from each row's full name, so that
 * TunableHandle can merge them by card id.
 */
namespace Ironvale.Rules;

/// <summary>Tunings by card id.</summary>
public abstract class Tunables(string sheet) : RowTable<TuningData>
{
    private readonly Dictionary<int, Tuning> m_Tunables = [];

    /// <summary>
    /// TuningData names two sheets, so the inherited list would make each subclass load both.
    /// </summary>
    public override IReadOnlyList<string> GetSheetNames() => [sheet];

    public Tuning? Get(int id) => m_Tunables.GetValueOrDefault(id);

    public Dictionary<int, Tuning>.ValueCollection GetValues() => m_Tunables.Values;

    protected override void OnLoadSheet(List<TuningData> rows)
    {
        m_Tunables.EnsureCapacity(rows.Count);
        foreach (TuningData row in rows)
        {
            // The first row of a name wins; later ones are logged and dropped.
            if (!m_Tunables.TryAdd(NameId.Of(row.FullName), new Tuning(row)))
                Tables.LogError($"[Data Import] duplicate key {row.FullName} for sheet {sheet}");
        }
    }
}
