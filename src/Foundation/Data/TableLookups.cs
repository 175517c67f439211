using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>
/// Static look-ups on every table class, such as <c>SoldierDB.Get(id)</c> and <c>GlobalTunableDB.Instance</c>. They read
/// the game's current tables; <c>Rules</c> and the server pass a <see cref="DesignTables"/> instead.
/// </summary>
public static class TableLookups
{
    extension<TTable>(TTable) where TTable : DesignTable
    {
        /// <summary>Don't keep it across a content reload.</summary>
        public static TTable Instance => DBManager.Tables.Find<TTable>();

        public static bool Exists => DBManager.IsDataAvailable && DBManager.Tables.IsLoaded<TTable>();
    }

    extension<TRow, TKey>(DataBase<TRow, TKey>)
        where TRow : class, IDataDictItem<TKey>, new()
        where TKey : notnull
    {
        public static TRow? Get(TKey? key) => DataBase<TRow, TKey>.Instance.Get(key);

        public static bool TryGet(TKey? key, [NotNullWhen(true)] out TRow? row) => DataBase<TRow, TKey>.Instance.TryGet(key, out row);

        public static bool Contains(TKey? key) => DataBase<TRow, TKey>.Instance.Contains(key);

        public static List<TRow> GetValues() => DataBase<TRow, TKey>.Instance.GetValues();
    }

    extension<TRow>(DataList<TRow>) where TRow : class, new()
    {
        public static TRow? Get(int index) => DataList<TRow>.Instance.Get(index);

        public static List<TRow> GetValues() => DataList<TRow>.Instance.GetValues();
    }
}
