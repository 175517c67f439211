using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Checks the generated tables and texts for one kind of error. Implementations are discovered automatically.</summary>
public interface ITableCheck
{
    IEnumerable<Problem> Check(DesignSheets design);
}
