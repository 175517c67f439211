namespace Ironvale.Game.Graph;

/// <summary>List operations of the graph model.</summary>
public static class ListExtensions
{
    /// <returns>False if the list already contains the item.</returns>
    public static bool AddUnique<T>(this List<T> list, T item)
    {
        if (list.Contains(item))
            return false;
        list.Add(item);
        return true;
    }

    /// <summary>Reads the list as it is at each step, so it may grow meanwhile.</summary>
    public static IEnumerable<T> Forward<T>(this List<T> list)
    {
        for (int i = 0; i < list.Count; i++)
            yield return list[i];
    }

    /// <summary>The current item may be removed meanwhile.</summary>
    public static IEnumerable<T> Backward<T>(this List<T> list)
    {
        for (int i = list.Count - 1; i >= 0; i--)
            yield return list[i];
    }
}
