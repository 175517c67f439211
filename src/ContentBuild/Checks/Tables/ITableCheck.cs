using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Looks over tables and texts for one kind of fault, as soon as they are built. Every class that implements it is found by itself.</summary>
public interface ITableCheck
{
    IEnumerable<Problem> Check(DesignSheets design);
}
