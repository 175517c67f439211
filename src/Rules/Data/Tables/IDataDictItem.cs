namespace Ironvale.Rules;

/// <summary>A row that a table finds by its key.</summary>
public interface IDataDictItem<out T>
{
    T GetID();
}
