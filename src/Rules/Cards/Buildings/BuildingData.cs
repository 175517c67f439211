namespace Ironvale.Rules;

/// <summary>A base building. Some traits are derived from words in the name, so choose names with care.</summary>
[Sheet("BuildingData")]
public sealed class BuildingData : UnitData
{
    public BuildingClass m_Class = BuildingClass.Defense;
    public BuildingRole m_Role;

    /// <summary>Minutes.</summary>
    public float m_BuildTime;
    public int m_PlayerXP;
    public int m_HQUnlockReq;
    public int m_PlayerUnlockReq;
    public int m_CostResourceOil;
    public int m_CostResourceIntel;

    /// <summary>The Diamond price of the whole build time; a running construction costs the remaining fraction.</summary>
    public int m_CostInstantPremium;
    public int m_ProductionRatePerHour;
    public int m_ProductionCapacity;

    /// <summary>Action points awarded for destroying it.</summary>
    public int m_APValue = 1;
    public int[] m_StorageResource = [0, 0, 0];
    public bool m_DeployBlocker = true;
    public bool m_Unselectable;
    public BuildingAbility[] m_BuildingAbilities = new BuildingAbility[5];

    /// <summary>Width in cells; below 1, the same as the depth.</summary>
    public int m_GridWidth = -1;

    /// <summary>Whether a card or a model with this name is a headquarters. Models are called like their cards, with a suffix.</summary>
    public static bool IsHeadquarters(string name) =>
        name.Contains("Build_HQ", StringComparison.Ordinal) || name.Contains("Build_Outpost", StringComparison.Ordinal);

    /// <summary>Whether a card or a model with this name is a store.</summary>
    public static bool IsStore(string name) => name.Contains("Stor", StringComparison.Ordinal);

    /// <summary>Whether a card or a model with this name defends its base.</summary>
    public static bool IsDefence(string name) => name.Contains("Def_", StringComparison.Ordinal);

    public override bool IsBuilding() => true;

    public int GetGridWidth() => m_GridWidth < 1 ? m_GridSize : m_GridWidth;

    public int GetGridDepth() => m_GridSize;

    public bool IsHQ() => m_Role == BuildingRole.HQ;

    public bool IsOutpostHQ() => IsHQ() && m_Name.Contains("Outpost", StringComparison.Ordinal);

    public bool IsStorage() => IsStore(m_Name);

    public bool IsIntelStorage() => m_Name.Contains("IntelStor", StringComparison.Ordinal);

    public bool IsIntel() => m_Name.Contains("Intel", StringComparison.Ordinal);

    /// <summary>It reaches far, but nobody close to it.</summary>
    public bool IsMortar() => m_Name.Contains("Def_Mortar", StringComparison.Ordinal);

    public bool CanMove() => !IsHQ() && (!IsStorage() || IsIntelStorage());

    public bool IsGarrison() => m_Name.EndsWith("HeroPost", StringComparison.Ordinal);

    public bool IsHelipad() => m_Name.EndsWith("Helipad", StringComparison.Ordinal);

    public bool IsPlayerHQOrAddon() =>
        m_Class == BuildingClass.Support && m_Name.Contains("Build_HQ", StringComparison.Ordinal);

    public bool IsProducer() => m_BuildingAbilities.AsSpan().Contains(BuildingAbility.ProduceResource);

    [Column("m_DeployElement")]
    public void SetBuildElement(MovementElement element)
    {
        m_DeployElement = element;
        m_MoveType = element switch
        {
            MovementElement.Land => MoveType.Land,
            MovementElement.Sea => MoveType.Sea,
            MovementElement.Both => MoveType.Amphibious,
            _ => m_MoveType,
        };
    }
}
