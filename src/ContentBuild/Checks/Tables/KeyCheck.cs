using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Keys are unique within a sheet.</summary>
internal sealed class KeyCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design) =>
        from name in design.Rows.Names
        from rows in design.Rows[name].Cast<object>().GroupBy(row => (GroupOf(row), Cell.KeyOf(row)))
        where rows.Key.Item2.Length > 0 && rows.Count() > 1
        select new Problem(name, rows.Key.Item2, "", "duplicate key");

    /// <summary>Locker rows repeat their ids from box to box.</summary>
    private static string GroupOf(object row) => row is BuyoutDropData drop ? drop.CoreID : "";
}
