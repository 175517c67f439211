using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>Finds the row of a soldier or a building.</summary>
public sealed class UnitDB
{
    private static readonly UnitDB s_Singleton = new();

    public static UnitDB Get() => s_Singleton;

    public UnitData? GetUnitData(int id) => DBManager.Tables.GetUnitData(id);

    public bool TryGetUnitData(int id, [NotNullWhen(true)] out UnitData? data)
    {
        data = GetUnitData(id);
        return data != null;
    }

    /// <summary>Returns null unless the row's class is exactly <typeparamref name="T"/>.</summary>
    public T? GetData<T>(int id) where T : UnitData => GetUnitData(id) is T row && row.GetType() == typeof(T) ? row : null;
}
