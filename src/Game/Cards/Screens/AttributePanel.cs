using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows one stat of a building or squad and its gain at the next level.</summary>
public sealed class AttributePanel : Behaviour
{
    private const string ERROR = "ERROR";

    private AttributeType m_Type;
    private UnitData? m_Data;

    [Authored] public Image? Icon { get; private set; }
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? ValueText { get; private set; }
    [Authored] public Text? UpgradeText { get; private set; }

    /// <summary>Compares the stat with that of other buildings.</summary>
    [Authored] public HealthBar? Pips { get; private set; }

    public void Initialize(UnitData row, AttributeType type)
    {
        m_Type = type;
        m_Data = row;
        Icon!.Sprite = SpriteLoader.GetAttributeImage(type);
        LocUtil.AssignText(NameText, GetNameText(row, type));
        LocUtil.AssignText(ValueText, GetValueText(row, type));
        UpgradeText!.Object.Active = false;
        Pips?.Setup();
        Pips?.SetPercent(row is BuildingData building ? GetPips(building, type) : 0);
    }

    public void ShowGain(UnitData from, UnitData to)
    {
        UpgradeText!.Object.Active = true;
        LocUtil.AssignText(UpgradeText, GetUpgradeText(from, to, m_Type));
    }

    /// <summary>Bound to the row.</summary>
    public void ClickIcon(RectTransform element)
    {
        if (m_Data == null)
            return;
        SimpleTooltipData data = Tips.DataOf(
            $"ATTRIBUTE_TOOLTIP_{element.Object.Id}", element, GetNameText(m_Data, m_Type), LocUtil.Localize($"Text_TIP_{m_Type}_Desc"));
        data.iconSprite = Icon!.Sprite;
        TooltipScreen.Get()?.LargeTip?.OpenTooltip(data);
    }

    /// <summary>Production stats are named after the resource produced.</summary>
    private static string GetNameText(UnitData row, AttributeType type)
    {
        if (type != AttributeType.ProductionRate)
            return type < AttributeType.Last ? LocUtil.LocalizeEnum(type) : ERROR;
        return row is BuildingData building
            ? LocUtil.LocalizeEnum(type, LocUtil.LocalizeEnum(building.GetProductionType(), CurrencyType.Gold, "Intel"))
            : ERROR;
    }

    private static string GetValueText(UnitData row, AttributeType type) => type switch
    {
        AttributeType.HP => Core.Util.FormatNumber(row.m_HP, 0),
        AttributeType.DPS => Core.Util.FormatNumber(row.m_DPS, 1),
        AttributeType.FireRate => LocUtil.LocalizeEnum(row.m_DisplayHitRate),
        AttributeType.Range => row.GetTextRange(),
        AttributeType.MoveSpeed => (row as SoldierData)?.GetTextSpeed() ?? ERROR,
        _ => GetAmount(row, type) is { } amount ? UI.Util.LargeNumberToString(amount) : ERROR,
    };

    /// <summary>The share of the largest value that any building has.</summary>
    private static float GetPips(BuildingData building, AttributeType type)
    {
        BuildingData best = building.GetMaxLevelData();
        (float value, float perPip) = type switch
        {
            AttributeType.HP => (best.m_HP, BraskUtil.CalculateHealthPerPip(best)),
            AttributeType.DPS => (best.m_DPS, BraskUtil.CalculateDPSPerPip(best)),
            AttributeType.Range => (best.m_AtkRng, BraskUtil.CalculateRangePerPip(best)),
            AttributeType.ProductionRate => (GetAmount(best, type) ?? 0, BraskUtil.CalculateProductionRatePerPip(best.GetProductionType())),
            AttributeType.ProductionCapacity => (GetAmount(best, type) ?? 0, BraskUtil.CalculateProductionCapacityPerPip(best.GetProductionType())),
            AttributeType.StorageCapacity => (GetAmount(best, type) ?? 0, BraskUtil.CalculateStorageCapacityPerPip(best.GetStorageType())),
            _ => (0, 1),
        };
        float levelScaler = type == AttributeType.Range ? 1 : BraskUtil.CalculatePipLevelScaler(building.m_Level, best.m_Level);
        return BraskUtil.ToPips(value, perPip, levelScaler);
    }

    private static string GetUpgradeText(UnitData row, UnitData upgraded, AttributeType type)
    {
        switch (type)
        {
            case AttributeType.HP:
                return Gain(upgraded.m_HP - row.m_HP, "+#,0");
            case AttributeType.DPS:
                return Gain(upgraded.m_DPS - row.m_DPS, "+#,0.0");
            case AttributeType.ProductionRate or AttributeType.ProductionCapacity or AttributeType.StorageCapacity:
                if (GetAmount(row, type) is not { } now || GetAmount(upgraded, type) is not { } then)
                    return ERROR;
                return now == then ? "" : "+" + UI.Util.LargeNumberToString(then - now);
            case AttributeType.FireRate or AttributeType.Range or AttributeType.MoveSpeed:
                string text = GetValueText(upgraded, type);
                return text == GetValueText(row, type) ? "" : text;
            default:
                return ERROR;
        }
    }

    private static string Gain(float gain, string format) =>
        Core.Util.Approximately(gain, 0) ? "" : gain.ToString(format, NumberFormat.Spaced);

    private static int? GetAmount(UnitData row, AttributeType type)
    {
        DesignTables tables = DBManager.Tables;
        return type switch
        {
            AttributeType.ProductionRate => tables.ResourceProduction.Get(row.m_FullName)?.m_ProductionRatePerHour,
            AttributeType.ProductionCapacity => tables.ResourceProduction.Get(row.m_FullName)?.m_ProductionCapacity,
            AttributeType.StorageCapacity => tables.ResourceStorage.Get(row.m_FullName)?.m_ResourceCapacityGlobal,
            _ => null,
        };
    }
}
