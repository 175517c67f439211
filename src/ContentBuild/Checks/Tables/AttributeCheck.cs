using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every stat that screens can list has a value and texts.</summary>
internal sealed class AttributeCheck : ITableCheck
{
    private static readonly TextKeyAttribute s_NoArguments = new();

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        AttributeType[] types = [.. Enum.GetValues<AttributeType>().Where(type => type != AttributeType.Last)];
        return types.Select(type => FindMissingValue(design.Tables, type)).OfType<Problem>()
            .Concat(types.SelectMany(type => new[] { $"Text_ENUM_{type}", $"Text_TIP_{type}_Desc" })
                .Where(key => !design.Texts.UsedKeys.ContainsKey(key) && TextCheck.FindError(key, s_NoArguments, design.Texts) != null)
                .Select(key => new Problem(Languages.ENGLISH, key, "", TextCheck.FindError(key, s_NoArguments, design.Texts)!)));
    }

    private static Problem? FindMissingValue(DesignTables tables, AttributeType type)
    {
        IEnumerable<UnitData> units = [.. tables.Buildings.GetValues(), .. tables.Soldiers.GetValues()];
        return units.Max(unit => AttributeValues.Get(tables, unit, type)) switch
        {
            null => new Problem("BuildingData.cs", $"m_{type}", "", $"AttributeType.{type} needs a field of this name"),
            <= 0 => new Problem("buildings", "Levels", "", $"no building has any {type}; add a column for it, and read it in BuildingSheets"),
            _ => null,
        };
    }
}
