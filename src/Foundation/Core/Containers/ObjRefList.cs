namespace Ironvale.Game;

/// <summary>A <see cref="RefList{T}"/> that finds entries by reference.</summary>
public sealed class ObjRefList<T>(int capacity = 0) : RefList<T>(capacity)
    where T : EngineObject
{
    /// <summary>Empties every slot that holds the object.</summary>
    public void Remove(T item)
    {
        for (int i = 0; i < Count; i++)
        {
            if (Holds(i, item))
                RemoveAt(i);
        }
    }

    public int IndexOf(T item)
    {
        for (int i = 0; i < Count; i++)
        {
            if (Holds(i, item))
                return i;
        }

        return -1;
    }

    private bool Holds(int index, T item) => this[index].Exists() && this[index]!.Id == item.Id;
}
