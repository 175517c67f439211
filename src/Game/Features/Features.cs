namespace Ironvale.Game;

/// <summary>
/// Calls into features that are not built yet; their slots are null. Building a feature deletes its slot and interface,
/// and its callers use the real class. Add no new slots.
/// </summary>
public static class Features
{
    static Features() => Host.OnReset(static () =>
    {
        foreach (System.Reflection.PropertyInfo feature in typeof(Features).GetProperties())
            feature.SetValue(null, null);
    });

    // Cards and crates
    public static IBuyoutGacha? BuyoutGacha { get; set; }
}
