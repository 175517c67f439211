namespace Ironvale.Rules;

/// <summary>Troops, heroes and vehicles.</summary>
[Sheet(JSON_NAME)]
public sealed class SoldierData : UnitData
{
    public const string JSON_NAME = "UnitData";
    public const string SPEED_SLOW_THRESHOLD = "Unit_SpeedThreshold_Slow";
    public const string SPEED_AVG_THRESHOLD = "Unit_SpeedThreshold_Avg";
    public const string SPEED_FAST_THRESHOLD = "Unit_SpeedThreshold_Fast";
    public const string SPEED_VERYFAST_THRESHOLD = "Unit_SpeedThreshold_VeryFast";

    public SoldierClass m_Class;
    public CombatRole m_Role;
    [TextKey] public string m_TextBirthName = "";
    [TextKey] public string m_TextRank = "";
    [TextKey] public string m_TextSerial = "";
    [TextKey] public string m_TextWeapon = "";
    [TextKey] public string m_TextStory = "";
    public DisplaySpeed m_DisplaySpeed = DisplaySpeed.Avg;
    public int m_CostAP = 1;

    /// <summary>The Metal cost of drying a soaked card instantly.</summary>
    public int m_HealCost = 1;
    public int m_HealTimeMin;
    public int m_CostInstantPremium;

    /// <summary>May be deployed inside the enemy base.</summary>
    public bool m_DeepStrike;
    [CardLink(CardKinds.Spell, CardForm.Full)] public int[] m_SpellIDs = [INVALID_ID, INVALID_ID, INVALID_ID];

    public override bool IsSoldier() => true;

    public bool HasSpells() => m_SpellIDs.AsSpan().ContainsAnyExcept(INVALID_ID);

    /// <summary>A soldier with a spell of its own leads the squad.</summary>
    public bool IsLeader() => HasSpells();

    /// <summary>People on foot, among them those who also swim.</summary>
    public bool IsHumanoid() => m_DeployElement is MovementElement.Land or MovementElement.Both && m_Class is SoldierClass.Troop or SoldierClass.Hero;

    [Column("m_MoveType")]
    public void SetMoveType(MoveType moveType)
    {
        m_MoveType = moveType;
        m_DeployElement = moveType switch
        {
            MoveType.Land or MoveType.Paratroop => MovementElement.Land,
            MoveType.Sea or MoveType.Submarine => MovementElement.Sea,
            _ => MovementElement.Both,
        };
    }
}
