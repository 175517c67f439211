/*
 * Goes through the members of AttributeType, except the end marker Last, and makes sure that each
 * has a positive value on some unit or building and has its name and tip texts. FindMissingValue
 * does the first part, TextCheck.FindError the second for keys that aren't in UsedKeys.
 */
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
        return
        [
            .. types.Select(type => FindMissingValue(design.Tables, type)).OfType<Problem>(),
            .. from type in types
               from key in new[] { $"Text_ENUM_{type}", $"Text_TIP_{type}_Desc" }
               where !design.Texts.UsedKeys.ContainsKey(key)
               let error = TextCheck.FindError(key, s_NoArguments, design.Texts)
               where error != null
               select new Problem(Languages.ENGLISH, key, "", error),
        ];
    }

    private static Problem? FindMissingValue(DesignTables tables, AttributeType type)
    {
        IEnumerable<UnitData> units = [.. tables.Buildings.GetValues(), .. tables.Soldiers.GetValues()];
        // Max skips nulls, so null means that no unit gave a value at all. With null, 0 and 0 the
        // result is 0, which leads to the second message; a single positive value is enough to
        // pass.
        return units.Max(unit => AttributeValues.Get(tables, unit, type)) switch
        {
            null => new Problem("AttributeType.cs", $"{type}", "", $"BuildingData needs a field m_{type}"),
            <= 0 => new Problem(
                "buildings", "", "", $"no building has a value for AttributeType.{type}; add a column \"{type}\" and read it in BuildingSheets"),
            _ => null,
        };
    }
}
