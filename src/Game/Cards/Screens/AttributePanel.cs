/*
 * Fills one stat line: icon, name, value, a bar for buildings and, on request, the gain of an
 * upgrade. Initialize stores the row and the stat, which ShowGain and ClickIcon need, so it has to
 * come first. Most numbers come from AttributeValues through Get, while fire rate, range and speed
 * are shown as texts of their own. Where a row lacks the stat, the text is ERROR instead of an
 * exception.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows one stat of a building or squad and its gain at the next level.</summary>
public sealed class AttributePanel : Behaviour
{
    private const string ERROR = "ERROR";

    /// <summary>A full bar means that no level can add anything.</summary>
    private const float FULLEST_BEFORE_LAST_LEVEL = .9f;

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
        // Hides the gain of an earlier use; ShowGain turns it on again, so it has to be called
        // after each Initialize.
        UpgradeText!.Object.Active = false;
        Pips?.Setup();
        // Only buildings get a bar; for other rows it is emptied.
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
        // Values from Last onwards are no stats to show. The production rate takes the other path,
        // because its name includes the resource and needs a building.
        if (type != AttributeType.ProductionRate)
            return type < AttributeType.Last ? LocUtil.LocalizeEnum(type) : ERROR;
        return row is BuildingData building
            ? LocUtil.LocalizeEnum(type, LocUtil.LocalizeEnum(building.GetProductionType(), CurrencyType.Gold, "Intel"))
            : ERROR;
    }

    private static string GetValueText(UnitData row, AttributeType type)
    {
        // These three have a number too, but are shown by their own text. Speed exists only for
        // squads, so a building gives ERROR.
        switch (type)
        {
            case AttributeType.FireRate:
                return LocUtil.LocalizeEnum(row.m_DisplayHitRate);
            case AttributeType.Range:
                return row.GetTextRange();
            case AttributeType.MoveSpeed:
                return (row as SoldierData)?.GetTextSpeed() ?? ERROR;
        }

        if (Get(row, type) is not { } value)
            return ERROR;
        return IsResource(type) ? UI.Util.LargeNumberToString((int)value) : Core.Util.FormatStat(value);
    }

    /// <summary>The share of the largest value that any building has.</summary>
    private static float GetPips(BuildingData building, AttributeType type)
    {
        // The bar starts from this building's highest level and is then scaled down to the current
        // one, so it grows with each level even against a fixed scale.
        BuildingData best = building.GetMaxLevelData();
        // The value of one pip, a tenth of the largest value among the buildings compared.
        // Resources are compared only with buildings of the same resource.
        float perPip = type switch
        {
            AttributeType.Range => BraskUtil.CalculateRangePerPip(best),
            AttributeType.ProductionRate => BraskUtil.CalculateProductionRatePerPip(best.GetProductionType()),
            AttributeType.ProductionCapacity => BraskUtil.CalculateProductionCapacityPerPip(best.GetProductionType()),
            AttributeType.StorageCapacity => BraskUtil.CalculateStorageCapacityPerPip(best.GetStorageType()),
            _ => BraskUtil.PerPip(BuildingDB.GetValues().Select(peer => Get(peer, type) ?? 0)),
        };
        // Suppose the best level has 800 and the largest building 1000, so a pip is worth 100. At
        // level 5 of 10 the scaler is 0.675, and 8 pips become 5.4, rounded to 5: half a bar.
        // Range is not scaled by level.
        float levelScaler = type == AttributeType.Range ? 1 : BraskUtil.CalculatePipLevelScaler(building.m_Level, best.m_Level);
        float pips = BraskUtil.ToPips(Get(best, type) ?? 0, perPip, levelScaler);
        // Rounding could fill the bar too early: at level 19 of 20 the scaler is 0.9675, and 10
        // pips would round back to 10. The cap holds it at 0.9.
        return levelScaler < 1 ? MathF.Min(pips, FULLEST_BEFORE_LAST_LEVEL) : pips;
    }

    private static string GetUpgradeText(UnitData row, UnitData upgraded, AttributeType type)
    {
        // Texts can't be subtracted, so the new text is shown whole, or nothing if it stays the
        // same.
        if (type is AttributeType.FireRate or AttributeType.Range or AttributeType.MoveSpeed)
        {
            string text = GetValueText(upgraded, type);
            return text == GetValueText(row, type) ? "" : text;
        }

        if (Get(upgraded, type) is not { } next || Get(row, type) is not { } value)
            return ERROR;
        // Each value is rounded before the subtraction, so the gain is the difference of the
        // rounded stats and not of the raw ones.
        float gain = Core.Util.RoundStat(next) - Core.Util.RoundStat(value);
        return Core.Util.Approximately(gain, 0) ? ""
            : IsResource(type) ? "+" + UI.Util.LargeNumberToString((int)gain)
            : gain.ToString("+#,0.#", NumberFormat.Spaced);
    }

    private static float? Get(UnitData row, AttributeType type) => AttributeValues.Get(DBManager.Tables, row, type);

    /// <summary>Amounts of a resource can be large, and are abbreviated.</summary>
    private static bool IsResource(AttributeType type) =>
        type is AttributeType.ProductionRate or AttributeType.ProductionCapacity or AttributeType.StorageCapacity;
}
