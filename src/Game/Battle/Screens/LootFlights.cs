namespace Ironvale.Game.UI;

/// <summary>
/// Lets loot fly from a store to its counter: a handful for each share of the building that breaks, and a heap when the store falls. What it has
/// yielded is written beside the counter, where it covers nobody who fights.
/// </summary>
internal sealed class LootFlights
{
    private const int SHARES = 5, HANDFUL = 3, HEAP = 5;

    /// <summary>How many shares have left each store.</summary>
    private readonly Dictionary<ObjectiveBehaviour, int> m_Taken = [];

    /// <param name="counter">Its icon bumps and lights it up at each arrival.</param>
    public void Take(ObjectiveBehaviour store, CurrencyType currency, SceneObject counter)
    {
        var icon = counter.GetBelow<UIScaleAnimationHandler>()!;
        int taken = m_Taken.GetValueOrDefault(store);
        if (taken >= SHARES || store.GetUnit() is not { } unit || WorldUINotificationManager.Get() is not { } notifications)
            return;
        int broken = Maths.Cut(SHARES * (1 - unit.GetHealth().GetPercentage()));
        if (broken <= taken)
            return;
        m_Taken[store] = broken;
        int all = (int)BattleInitData.Get().GetCurrency(currency);
        float yield = store.GetShare() / SHARES;
        notifications.SpawnIconExplosion3D(
            unit.GetRootTransform(), (RectTransform)icon.Transform, SpriteLoader.GetCurrencyImage(currency), broken < SHARES ? HANDFUL : HEAP,
            () => icon.PlayAnimation(), null, notifications.LootSource);
        counter.GetBelow<RisingFigure>()?.Add(RaidLoot.GetWon(all, yield * broken) - RaidLoot.GetWon(all, yield * taken));
    }
}
