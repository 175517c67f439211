namespace Ironvale.Rules;

/// <summary>A unit on the battlefield: a soldier, vehicle, flyer or building.</summary>
public abstract class UnitData : SquadData
{
    public const string RANGE_SHORT_THRESHOLD = "Unit_RangeThreshold_Short";
    public const string RANGE_AVG_THRESHOLD = "Unit_RangeThreshold_Avg";
    public const string RANGE_LONG_THRESHOLD = "Unit_RangeThreshold_Long";
    public const string RANGE_SHORT_THRESHOLD_BUILD = "Building_RangeThreshold_Short";
    public const string RANGE_AVG_THRESHOLD_BUILD = "Building_RangeThreshold_Avg";
    public const string RANGE_LONG_THRESHOLD_BUILD = "Building_RangeThreshold_Long";

    /// <summary>Core name of the card whose model is borrowed; empty for the card's own.</summary>
    [CardLink(CardKinds.AnyUnit)] public string m_OverrideModel = "";

    /// <summary>Core name of the card whose template is borrowed; empty for the card's own.</summary>
    [CardLink(CardKinds.AnyUnit)] public string m_OverridePrefab = "";
    public AttackProperties m_AttackProperties;
    public float m_AtkRng;
    public float m_HP = 1;
    public float m_DPS;
    public int m_Instances = 1;
    public MovementElement m_DeployElement;
    public MoveType m_MoveType;
    public TargetType m_TargetType = TargetType.Surface;

    /// <summary>The footprint size in cells; for a building, its depth.</summary>
    public int m_GridSize = 2;
    public float m_GridRadius = 1;
    public float m_Speed = -1;

    /// <summary>Never offered to players: summons, guards, wall pieces, decoys.</summary>
    public bool m_Hidden;
    public DisplayRange m_DisplayRange = DisplayRange.Avg;
    public DisplayHitRate m_DisplayHitRate = DisplayHitRate.Avg;

    /// <summary>Skipped when the base preloads its building models.</summary>
    public bool m_DebugIgnore;

    public string ModelAssetName => m_OverrideModel.Length > 0 ? m_OverrideModel : m_Name;
    public string PrefabAssetName => m_OverridePrefab.Length > 0 ? m_OverridePrefab : m_Name;

    public virtual bool IsBuilding() => false;

    public virtual bool IsSoldier() => false;

    /// <summary>Returns this row if its class is exactly <typeparamref name="T"/>; otherwise null.</summary>
    public T? Get<T>() where T : UnitData => GetType() == typeof(T) ? (T)this : null;

    public bool CanAttack() => m_DPS > 0;

    [Column("m_GridSize")]
    public void SetGridSize(int size)
    {
        m_GridSize = size;
        m_GridRadius = size * 0.5f;
    }
}
