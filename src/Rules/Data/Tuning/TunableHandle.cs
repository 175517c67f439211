namespace Ironvale.Rules;

/// <summary>
/// All tuning values of one card at one rank: its own stats, then those of its spells, then those of its abilities; later ones win.
/// </summary>
public sealed class TunableHandle
{
    private Tuning m_Tuning = [];

    public string TunableName { get; private set; } = "";
    public int TunableID { get; private set; } = CardData.INVALID_ID;
    public int TunableRank { get; private set; }

    public int Instances => Find("Instances")?.IntValue ?? 1;
    public float AtkSpeedScale => Find("AtkSpeedScale")?.FloatValue ?? 1;
    public int ArmorHP => Find("ArmorHP")?.IntValue ?? 0;
    public int ArmorHPBoost => Find("ArmorHPBoost")?.IntValue ?? 0;
    public int HP => Find("HP")?.IntValue ?? 0;
    public int HPBoost => Find("HPBoost")?.IntValue ?? 0;
    public float AtkRng => Find("AtkRng")?.FloatValue ?? 0;
    public int Speed => Find("Speed")?.IntValue ?? 0;
    public bool DeepStrike => Find("DeepStrike")?.BoolValue ?? false;
    public bool FreeResupply => Find("FreeResupply")?.BoolValue ?? false;
    public int TotalArmor => ArmorHP + ArmorHPBoost;
    public int TotalHP => HP + HPBoost;
    public Tuning TuningValues => m_Tuning;

    /// <summary>A handle without values.</summary>
    public TunableHandle()
    {
    }

    private TunableHandle(Tuning values) => m_Tuning = values;

    public static TunableHandle Create(DesignTables tables, UnitData card, int rank)
    {
        var handle = new TunableHandle();
        handle.ReinitializeHandle(tables, card, rank);
        return handle;
    }

    public static TunableHandle Create(DesignTables tables, SpellData spell)
    {
        var handle = new TunableHandle { TunableName = spell.m_FullName, TunableID = spell.m_ID };
        handle.Merge(tables.SpellTunables.Get(spell.m_ID));
        return handle;
    }

    /// <summary>Reuses the handle for another card or rank. Handles that were relabelled from it keep the old values.</summary>
    public void ReinitializeHandle(DesignTables tables, UnitData card, int rank)
    {
        TunableName = card.m_FullName;
        TunableID = card.m_ID;
        TunableRank = rank;
        m_Tuning = [];
        m_Tuning["AtkRng"] = new TunableValue(card.m_AtkRng);
        m_Tuning["HP"] = new TunableValue(card.m_HP);

        var ids = new List<int>();
        if (card is SoldierData soldier)
        {
            m_Tuning["DeepStrike"] = new TunableValue(soldier.m_DeepStrike);
            m_Tuning["Instances"] = new TunableValue(soldier.m_Instances);
            m_Tuning["Speed"] = new TunableValue(soldier.m_Speed);
            tables.GetSpells(soldier, rank, ids);
            foreach (int id in ids)
                Merge(tables.SpellTunables.Get(id));
        }

        tables.GetAbilities(card, rank, ids);
        foreach (int id in ids)
            Merge(tables.AbilityTunables.Get(id));
    }

    public void Merge(Tuning? tuning) => m_Tuning.Merge(tuning);

    public bool TryGetValue(string name, out TunableValue value) => m_Tuning.TryGetValue(name, out value);

    /// <summary>
    /// The same values under the name of one of the card's abilities or spells, given by its core id. The unit's
    /// own handle keeps naming the unit.
    /// </summary>
    public TunableHandle Override(DesignTables tables, int coreID)
    {
        if (tables.GetUnitData(TunableID) is not { } card)
            return this;

        var ids = new List<int>();
        tables.GetAbilities(card, TunableRank, ids);
        CardData? label = ids.Select(tables.Abilities.Get).FirstOrDefault(row => row?.m_CoreID == coreID);
        if (label == null && card is SoldierData soldier)
        {
            tables.GetSpells(soldier, TunableRank, ids);
            label = ids.Select(tables.Spells.Get).FirstOrDefault(row => row?.m_CoreID == coreID);
        }

        return label == null
            ? this
            : new TunableHandle(m_Tuning) { TunableName = label.m_FullName, TunableID = label.m_ID, TunableRank = TunableRank };
    }

    private TunableValue? Find(string name) => m_Tuning.TryGetValue(name, out TunableValue value) ? value : null;
}
